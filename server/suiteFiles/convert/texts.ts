import { refuse } from '../../core/refusals';

/** Two long novels. What is longer would hold up the server while it is read. */
const MOST_BYTES = 4e6;

export const checkLength = ({ length }: Uint8Array) =>
  length > MOST_BYTES && refuse(413, 'This file is too large to open here.');

/** A text in whichever way it was written down. What is no UTF-8 comes from an older program. */
export function readText(bytes: Uint8Array) {
  checkLength(bytes);
  const text = new TextDecoder(bytes[0] === 0xff && bytes[1] === 0xfe ? 'utf-16le' : 'utf-8').decode(bytes);
  return text.includes('\ufffd') ? new TextDecoder('windows-1252').decode(bytes) : text;
}
