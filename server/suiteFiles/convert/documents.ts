import { zipSync } from 'fflate';
import mammoth from 'mammoth';

import { richDocFromHtml } from './richText';
import { checkLength } from './texts';
import { unpack } from './unpack';

const PICTURES = /^image\/(png|jpeg|gif|webp)$/;
/** A document goes back to the server whole, so it takes pictures only up to here. The others are named. */
const MOST_PICTURES = 6e6;

export async function readDocx(bytes: Uint8Array) {
  let size = 0;
  const convertImage = mammoth.images.imgElement(async (image) => {
    const picture = await image.readAsBase64String();
    if (!PICTURES.test(image.contentType) || size + picture.length > MOST_PICTURES) return { src: '' };
    size += picture.length;
    return { src: `data:${image.contentType};base64,${picture}` };
  });
  const files = unpack(bytes);
  for (const [name, file] of Object.entries(files)) if (name.endsWith('.xml')) checkLength(file);
  const buffer = Buffer.from(zipSync(files, { level: 0 }));
  const options = { convertImage, styleMap: ['u => u'], ignoreEmptyParagraphs: false };
  return richDocFromHtml((await mammoth.convertToHtml({ buffer }, options)).value);
}
