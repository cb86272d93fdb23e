import { Service } from '@angular/core';
import type { Directory } from '@capacitor/filesystem';
import { onPhone } from './on-phone';

/** The app's own files, by their whole paths. A browser keeps them in IndexedDB. */
@Service()
export class Files {
  /** Its path, which ends in "/". An iPhone may move it when the app is updated. */
  async directory(name: 'Documents' | 'Data' | 'External'): Promise<string> {
    const { Directory, Filesystem } = await import('@capacitor/filesystem');
    // "Data" itself is an iPhone's Documents folder, which goes to the cloud. On Android both are the same.
    const directory = name === 'Data' ? Directory.LibraryNoCloud : Directory[name];
    const { uri } = await Filesystem.getUri({ path: '', directory });
    return uri.replace(/\/?$/, '/');
  }

  /** Makes the folders that are missing, and replaces a file that is there. */
  async write(path: string, content: Blob): Promise<void> {
    const { Filesystem } = await import('@capacitor/filesystem');
    const data = onPhone() ? await asBase64(content) : content;
    await Filesystem.writeFile({ ...pluginPath(path), data, recursive: true });
  }

  /** Does nothing when there is no such file. */
  async remove(path: string): Promise<void> {
    const { Filesystem } = await import('@capacitor/filesystem');
    if (await this.exists(path)) await Filesystem.deleteFile(pluginPath(path));
  }

  /** With all that is in it. Does nothing when there is no such folder. */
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

/** A path as the plugins take it. */
export function pluginPath(path: string): { path: string; directory?: Directory } {
  // An iPhone takes no address with a blank in it. What is encoded already, as its own directories are, stays so.
  if (onPhone()) return { path: new URL(path).href };
  // The browser's plugin makes folders only in a directory that it is told apart.
  const [directory, ...names] = path.split('/').filter(Boolean);
  return { path: names.join('/'), directory: directory as Directory };
}

/** Only text crosses over to the phone. */
function asBase64(content: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve((reader.result as string).split(',')[1] ?? '');
    reader.onerror = () => reject(new Error('The content could not be read'));
    reader.readAsDataURL(content);
  });
}
