import { refuse } from '../../core/refusals';

/** Two long novels. What is longer would hold up the server while it is read. */
const MOST_BYTES = 4e6;

export const checkLength = ({ length }: Uint8Array) =>
  length > MOST_BYTES && refuse(413, 'This file is too large to open here.');

/** What Windows-1252 has where Latin 1 has nothing to see. Not every Node knows them. */
const SPECIAL = '€\x81‚ƒ„…†‡ˆ‰Š‹Œ\x8dŽ\x8f\x90‘’“”•–—˜™š›œ\x9džŸ';

const fromWindows = (bytes: Uint8Array) =>
  Buffer.from(bytes)
    .toString('latin1')
    .replace(/[\x80-\x9f]/g, (character) => SPECIAL[character.charCodeAt(0) - 0x80] ?? character);

/** A text in whichever way it was written down. What is no UTF-8 comes from an older program. */
export function readText(bytes: Uint8Array) {
  checkLength(bytes);
  const text = new TextDecoder(bytes[0] === 0xff && bytes[1] === 0xfe ? 'utf-16le' : 'utf-8').decode(bytes);
  return text.includes('\ufffd') ? fromWindows(bytes) : text;
}
