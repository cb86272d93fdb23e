import { Service } from '@angular/core';
import type { Directory } from '@capacitor/filesystem';
import { onPhone } from './on-phone';

/** The app's own files, by full path. A browser keeps them in IndexedDB. */
@Service()
export class Files {
  /** Returns the folder's path, ending in "/". An iPhone may move the folder when the app is updated. */
  async directory(name: 'Documents' | 'Data' | 'External'): Promise<string> {
    const { Directory, Filesystem } = await import('@capacitor/filesystem');
    // An iPhone's `Directory.Data` is the Documents folder, which goes to the cloud. On Android both are the same.
    const directory = name === 'Data' ? Directory.LibraryNoCloud : Directory[name];
    const { uri } = await Filesystem.getUri({ path: '', directory });
    return uri.replace(/\/?$/, '/');
  }

  /** Creates missing folders, and replaces an existing file. */
  async write(path: string, content: Blob): Promise<void> {
    const { Filesystem } = await import('@capacitor/filesystem');
    const data = onPhone() ? await asBase64(content) : content;
    await Filesystem.writeFile({ ...pluginPath(path), data, recursive: true });
  }

  /** Does nothing if the file doesn't exist. */
  async remove(path: string): Promise<void> {
    const { Filesystem } = await import('@capacitor/filesystem');
    if (await this.exists(path)) await Filesystem.deleteFile(pluginPath(path));
  }

  /** Removes the folder with its contents. Does nothing if it doesn't exist. */
  async removeFolder(path: string): Promise<void> {
    const { Filesystem } = await import('@capacitor/filesystem');
    if (await this.exists(path)) await Filesystem.rmdir({ ...pluginPath(path), recursive: true });
  }

  private async exists(path: string): Promise<boolean> {
    const { Filesystem } = await import('@capacitor/filesystem');
    return Filesystem.stat(pluginPath(path)).then(
      () => true,
      () => false,
    );
  }
}

/** Converts a path to what the plugins expect. */
export function pluginPath(path: string): { path: string; directory?: Directory } {
  // An iPhone accepts no blanks in a URL. `URL` keeps what is encoded already, such as the phone's own directories.
  if (onPhone()) return { path: new URL(path).href };
  // The browser's plugin creates folders only if the directory is passed separately.
  const [directory, ...names] = path.split('/').filter(Boolean);
  return { path: names.join('/'), directory: directory as Directory };
}

/** Only text can be passed to the phone. */
function asBase64(content: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve((reader.result as string).split(',')[1] ?? '');
    reader.onerror = () => reject(new Error('The content could not be read'));
    reader.readAsDataURL(content);
  });
}
