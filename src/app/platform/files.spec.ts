/*
 * Exercises Files against the plugin's browser storage, and looks at the results through the
 * plugin itself rather than through the class.
 */
import { TestBed } from '@angular/core/testing';
import { Filesystem } from '@capacitor/filesystem';
import { Files } from './files';

describe('Files', () => {
  const text = (content: string) => new Blob([content], { type: 'text/plain' });
  // A failed `stat` gives undefined, which the tests read as "doesn't exist".
  const size = async (path: string) => (await Filesystem.stat({ path }).catch(() => undefined))?.size;

  it('creates missing folders, replaces a file, and removes a folder with its contents', async () => {
    const files = TestBed.inject(Files);
    const folder = `${await files.directory('Data')}2024-03-05`;
    const badge = `${folder}/of Ann/AB 12.pdf`;

    await files.write(badge, text('one'));
    expect(await size(badge)).toBe(3);
    await files.write(badge, text('three'));
    // "three" has 5 bytes; appending it to "one" would have made 8.
    expect(await size(badge)).toBe(5);

    // The slash at the end does no harm, because pluginPath() drops empty parts of a path.
    await files.removeFolder(`${folder}/`);
    expect(await size(badge)).toBeUndefined();
  });

  it("ignores the removal of a file or folder that doesn't exist", async () => {
    const files = TestBed.inject(Files);
    const file = `${await files.directory('Data')}key.pdf`;
    await files.write(file, text('one'));
    await files.remove(file);
    // The file is gone already and the folder "key.pdfs" was never made; both calls end at
    // exists().
    await expect(Promise.all([files.remove(file), files.removeFolder(`${file}s`)])).resolves.toBeDefined();
    expect(await size(file)).toBeUndefined();
  });
});
