import { textFrom } from '@/shared/textFrom';

import { refuse } from '../../core/refusals';

/** Two long novels. What is longer would hold up the server while it is read. */
const MOST_BYTES = 4e6;

export const checkLength = ({ length }: Uint8Array) =>
  length > MOST_BYTES && refuse(413, 'This file is too large to open here.');

export function readText(bytes: Uint8Array) {
  checkLength(bytes);
  const text = textFrom(bytes);
  if (text.includes('\0')) throw new Error('This is no text, whatever its name says.');
  return text;
}
