/*
 * Builds a PDF in memory from strings and byte arrays, which are gathered in order and joined at
 * the end. Objects are numbered in the order they are written: the catalogue, the page list, then
 * three for each picture. Their byte offsets, noted on the way, become the cross-reference table.
 * The JPEG data goes in unchanged, after its header is read for the size and colours.
 */
import { decodeBase64 } from '../../core/http/decode-base64';

interface Size {
  width: number;
  height: number;
}

/** US Letter, in points. */
const page: Size = { width: 612, height: 792 };

/**
 * Makes a PDF of JPEG pictures, which are data URLs. Each has its own page, and is placed in the upper left corner, as
 * large as the box and the page allow.
 */
export function picturesPdf(pictures: readonly string[], box: Size): Uint8Array<ArrayBuffer> {
  const parts: (string | Uint8Array<ArrayBuffer>)[] = [];
  /** The byte at which each object begins. */
  const offsets: number[] = [];
  let length = 0;
  const write = (...added: typeof parts): void => {
    parts.push(...added);
    // Characters count as bytes here and in joined, which holds as long as the text is ASCII.
    for (const part of added) length += part.length;
  };
  const writeObject = (dictionary: string, stream?: string | Uint8Array<ArrayBuffer>): void => {
    // Noted before the object is written, so that offsets.length is then its number, counted from
    // 1.
    offsets.push(length);
    write(`${offsets.length} 0 obj\n<<${dictionary}`);
    if (stream) write(`/Length ${stream.length}>>\nstream\n`, stream, '\nendstream\nendobj\n');
    else write('>>\nendobj\n');
  };

  write('%PDF-1.4\n');
  writeObject('/Type/Catalog/Pages 2 0 R');
  // Each picture has three objects, the page first.
  const kids = pictures.map((_, i) => `${3 + 3 * i} 0 R`);
  writeObject(`/Type/Pages/Count ${pictures.length}/Kids[${kids.join(' ')}]`);
  for (const picture of pictures) {
    const jpeg = decodeBase64(picture.slice(picture.indexOf(',') + 1));
    const { width, height, colours } = readHeader(jpeg);
    // A picture of 1000 by 500 in a box of 306 by 396 gets min(0.306, 0.792) = 0.306 and is drawn
    // 306.00 by 153.00. A small picture is enlarged.
    const scale = Math.min(Math.min(box.width, page.width) / width, Math.min(box.height, page.height) / height);
    const [drawn, high] = [width * scale, height * scale].map((side) => side.toFixed(2));
    // The page refers to the next two objects by number before they exist, so the three must be
    // written in this order.
    const first = offsets.length + 1;
    writeObject(
      `/Type/Page/Parent 2 0 R/MediaBox[0 0 ${page.width} ${page.height}]/Contents ${first + 1} 0 R` +
        `/Resources<</XObject<</Picture ${first + 2} 0 R>>>>`,
    );
    // PDF measures from the bottom, so a picture 153 high is placed at 792 - 153 = 639.00.
    writeObject('', `${drawn} 0 0 ${high} 0 ${(page.height - height * scale).toFixed(2)} cm /Picture Do`);
    const space = colours === 1 ? 'DeviceGray' : 'DeviceRGB';
    writeObject(
      `/Type/XObject/Subtype/Image/Width ${width}/Height ${height}/ColorSpace/${space}/BitsPerComponent 8/Filter/DCTDecode`,
      jpeg,
    );
  }

  const start = length;
  const entries = offsets.map((offset) => `${String(offset).padStart(10, '0')} 00000 n \n`);
  const size = offsets.length + 1;
  write(`xref\n0 ${size}\n0000000000 65535 f \n${entries.join('')}trailer\n<</Size ${size}/Root 1 0 R>>\n`);
  write(`startxref\n${start}\n%%EOF`);
  return joined(parts, length);
}

/** Reads the frame header of a JPEG. */
function readHeader(jpeg: Uint8Array<ArrayBuffer>): Size & { colours: number } {
  const view = new DataView(jpeg.buffer);
  // A segment's length includes its own two bytes but not the two of the marker, hence the 2 that
  // is added.
  for (let at = 2; at + 9 < jpeg.length; at += 2 + view.getUint16(at + 2)) {
    const marker = view.getUint16(at);
    const isFrame = marker >= 0xffc0 && marker <= 0xffcf && ![0xffc4, 0xffc8, 0xffcc].includes(marker);
    if (isFrame)
      return { height: view.getUint16(at + 5), width: view.getUint16(at + 7), colours: view.getUint8(at + 9) };
  }
  throw new Error('The picture is no JPEG');
}

function joined(parts: readonly (string | Uint8Array<ArrayBuffer>)[], length: number): Uint8Array<ArrayBuffer> {
  const file = new Uint8Array(length);
  const encoder = new TextEncoder();
  let at = 0;
  for (const part of parts) {
    file.set(typeof part === 'string' ? encoder.encode(part) : part, at);
    at += part.length;
  }
  return file;
}
