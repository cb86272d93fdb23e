import { inject, Service } from '@angular/core';
import { pluginPath } from './files';
import { onPhone } from './on-phone';
import { SystemBrowser } from './system-browser';

/** The phone's own viewers of documents and pictures; a new tab in a browser. */
@Service()
export class FileViewer {
  private readonly browser = inject(SystemBrowser);

  /** Resolves once a viewer is open. Rejects if no viewer can show the file. */
  async open(path: string, mimeType: string): Promise<void> {
    if (!onPhone()) return this.openTab(path, mimeType);
    const { FileOpener } = await import('@capacitor-community/file-opener');
    const closed = FileOpener.open({ filePath: pluginPath(path).path, contentType: mimeType });
    // An iPhone rejects at once, but resolves only when the user closes the viewer.
    await Promise.race([closed, new Promise((resolve) => setTimeout(resolve, 1000))]);
  }

  private async openTab(path: string, mimeType: string): Promise<void> {
    const { Filesystem } = await import('@capacitor/filesystem');
    const { data } = await Filesystem.readFile(pluginPath(path));
    await this.browser.open(URL.createObjectURL(new Blob([data], { type: mimeType })));
  }
}
