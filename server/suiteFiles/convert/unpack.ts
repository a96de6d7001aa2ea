import { unzipSync } from 'fflate';

import { refuse } from '../../core/refusals';

/** An office file may say that it holds less than it does, and grow when it is unpacked. */
const [MOST_BYTES, MOST_FILES] = [64e6, 3000];

/** The files in an office file, by their names. */
export function unpack(packed: Uint8Array) {
  let [bytes, count] = [0, 0];
  const files = unzipSync(packed, {
    // The library never writes more than the size that it was told.
    filter: ({ originalSize }) => {
      bytes += originalSize;
      count++;
      return (bytes <= MOST_BYTES && count <= MOST_FILES) || refuse(413, 'This file is too large to open here.');
    },
  });
  // Entities can grow without end, too, and no office program writes any.
  for (const { buffer, byteOffset, length } of Object.values(files))
    if (Buffer.from(buffer, byteOffset, length).includes('<!DOCTYPE')) refuse(400, 'This file cannot be opened here.');
  return files;
}
