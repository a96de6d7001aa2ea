import { isBroken, textFrom } from '@/shared/basics/textFrom';

import { refuse } from '../../core/refusals';

/** The longest text, in bytes: two long novels. A longer one would hold up the server while it is read. */
const MOST_BYTES = 4e6;

export function readText(bytes: Uint8Array) {
  if (bytes.length > MOST_BYTES) refuse(413, 'This file is too large to open here.');
  const text = textFrom(bytes);
  if (text.includes('\0')) throw new Error('This is no text, whatever its name says.');
  if (isBroken(text)) refuse(415, 'The letters in this file can’t be made out. Save it as UTF-8 and try again.');
  return text;
}
