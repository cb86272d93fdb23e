/*
 * Builds tiny JPEG headers, turns them into PDFs with `picturesPdf` and reads the result as text.
 * No image data is needed, since the tests look only at sizes, colours, placement and the offset
 * table.
 */
import { picturesPdf } from './pictures-pdf';

/** The start of a JPEG, up to the frame header with its size. Another segment comes first. */
function jpeg(width: number, height: number, colours = 3): string {
  // Each side takes two bytes, the high one first, and the height comes before the width: 800
  // becomes 3 and 32.
  const sides = [height >> 8, height & 255, width >> 8, width & 255];
  const bytes = [0xff, 0xd8, 0xff, 0xe0, 0, 4, 1, 2, 0xff, 0xc2, 0, 17, 8, ...sides, colours, 0xff, 0xd9];
  return `data:image/jpeg;base64,${btoa(String.fromCharCode(...bytes))}`;
}

const phone = { width: 520, height: 844 };
/**
 * One byte becomes one character, so a position in the text is also a byte offset in the file. The
 * test of the offsets relies on this.
 */
const textOf = (pdf: Uint8Array) => new TextDecoder('latin1').decode(pdf);

describe('a PDF of pictures', () => {
  // The numbers before `cm` are width, 0, 0, height, x and y, with y counted from the bottom.
  // Scaled to a width of 520, a 600 by 800 photo is 693.33 high; 98.67 below it puts it at the top
  // of a page 792 high.
  it.each([
    ['a photo held upright', jpeg(600, 800), phone, '520.00 0 0 693.33 0 98.67'],
    ['a photo held sideways', jpeg(800, 600), phone, '520.00 0 0 390.00 0 402.00'],
    ['a photo that is higher than the page', jpeg(200, 800), phone, '198.00 0 0 792.00 0 0.00'],
    ['a tablet, wider than the page', jpeg(800, 400), { width: 930, height: 1280 }, '612.00 0 0 306.00 0 486.00'],
  ])('shows the whole picture: %s', (_, picture, box, place) => {
    expect(textOf(picturesPdf([picture], box))).toContain(`${place} cm`);
  });

  it('has a page for each picture, in order, and a correct table of offsets', () => {
    const pdf = textOf(picturesPdf([jpeg(10, 20), jpeg(30, 40, 1), jpeg(50, 60)], phone));
    expect(pdf.match(/\/Type\/Page\//g)).toHaveLength(3);
    expect(pdf.match(/Width \d+\/Height \d+\/ColorSpace\/\w+/g)).toEqual([
      'Width 10/Height 20/ColorSpace/DeviceRGB',
      'Width 30/Height 40/ColorSpace/DeviceGray',
      'Width 50/Height 60/ColorSpace/DeviceRGB',
    ]);
    const offsets = [...pdf.matchAll(/(\d{10}) 00000 n/g)].map(([, offset]) => Number(offset));
    // `parseInt` reads the object number at each offset, so a table that is off by even a few
    // bytes breaks the sequence.
    expect(offsets.map((offset) => parseInt(pdf.slice(offset)))).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11]);
    expect(pdf.slice(Number(/startxref\n(\d+)/.exec(pdf)![1]))).toMatch(/^xref/);
  });
});
