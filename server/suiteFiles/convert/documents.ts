import { zipSync } from 'fflate';
import mammoth from 'mammoth';

import { richDocFromHtml } from './richText';
import { unpack } from './unpack';

const PICTURES = /^image\/(png|jpeg|gif|webp)$/;
/** A document goes back to the server whole, so it takes pictures only up to here. The others are named. */
const MOST_PICTURES = 6e6;

export async function readDocx(bytes: Uint8Array) {
  let size = 0;
  const convertImage = mammoth.images.imgElement(async (image) => {
    const picture = await image.readAsBase64String();
    size += picture.length;
    return {
      src:
        PICTURES.test(image.contentType) && size < MOST_PICTURES ? `data:${image.contentType};base64,${picture}` : '',
    };
  });
  const buffer = Buffer.from(zipSync(unpack(bytes), { level: 0 }));
  const options = { convertImage, styleMap: ['u => u'], ignoreEmptyParagraphs: false };
  return richDocFromHtml((await mammoth.convertToHtml({ buffer }, options)).value);
}
