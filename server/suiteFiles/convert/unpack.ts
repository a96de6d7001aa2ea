import { strFromU8, strToU8, unzipSync } from 'fflate';

import { textFrom } from '@/shared/basics/textFrom';

import { refuse } from '../../core/refusals';

/** How much an office file may hold. It may say less than it does, and grow when it is unpacked (zip bomb). */
const [MOST_BYTES, MOST_FILES] = [64e6, 3000];

/** The name under which a file with a password, which is no archive, holds one, sealed. */
const SEALED = Buffer.from('EncryptedPackage', 'utf16le');

export const refuseSealed = () => refuse(400, 'This file has a password. Save it without one and try again.');

/** A part in UTF-8. Most are written so, and all are read as such. */
function inUtf8(file: Uint8Array) {
  const isOther = (file[0] === 0xff && file[1] === 0xfe) || (file[0] === 0xfe && file[1] === 0xff);
  return isOther ? strToU8(textFrom(file).replace(/^(<\?xml[^<>]*encoding=["'])[^"']*/, '$1UTF-8')) : file;
}

/** The files in an office file, by their names. */
export function unpack(packed: Uint8Array) {
  if (packed[0] === 0xd0 && Buffer.from(packed.buffer, packed.byteOffset, packed.length).includes(SEALED))
    refuseSealed();
  let [bytes, count] = [0, 0];
  const parts = unzipSync(packed, {
    // The library never writes more than the size that it was told.
    filter: ({ originalSize }) => {
      bytes += originalSize;
      count++;
      return (bytes <= MOST_BYTES && count <= MOST_FILES) || refuse(413, 'This file is too large to open here.');
    },
  });
  // Some programs separate folders as Windows does.
  const files = Object.fromEntries(
    Object.entries(parts).map(([name, file]) => [name.replaceAll('\\', '/'), inUtf8(file)]),
  );
  // OpenDocument files say in their list which of their parts are encrypted.
  const list = files['META-INF/manifest.xml'];
  return list && strFromU8(list).includes('encryption-data') ? refuseSealed() : files;
}
