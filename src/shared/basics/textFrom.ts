/** The characters of Windows-1252 in places where Latin 1 has nothing to see. Not every phone and server knows them. */
const SPECIAL = '€\x81‚ƒ„…†‡ˆ‰Š‹Œ\x8dŽ\x8f\x90‘’“”•–—˜™š›œ\x9džŸ';

const fromWindows = (bytes: Uint8Array) => {
  let text = '';
  for (const byte of bytes) text += SPECIAL[byte - 0x80] ?? String.fromCharCode(byte);
  return text;
};

/** A text in UTF-16. Of each pair of bytes, the first or the second weighs more. */
function fromPairs(bytes: Uint8Array, heavy: 0 | 1) {
  let text = '';
  for (let at = 2; at + 1 < bytes.length; at += 2)
    text += String.fromCharCode(256 * (bytes[at + heavy] ?? 0) + (bytes[at + 1 - heavy] ?? 0));
  return text;
}

const countOf = (text: string, letters: RegExp) => text.match(letters)?.length ?? 0;

/**
 * Sequences that no Western text has: several accents in a row, as Russian and Chinese texts get them, the signs before
 * Japanese letters, and what old Macs leave within words.
 */
const ODD =
  /[\x81\x8d\x8f\x90\x9d]|([¡-ÿ])(?!\1)[¡-ÿ]{3}|([‚ƒ])[\s\S](?=\2)|\p{Ll}[ŠŒŽŸˆ]|\p{L}[ŠŒŽŸˆ‡‰‹•˜™›¹³¿¼¾§]\p{Ll}/gu;

/** Whether more special letters of a text were lost than kept. */
export const isBroken = (text: string) => countOf(text, /\ufffd/g) > countOf(text, /[\x80-\ufffc]/g);

/**
 * A text in whatever encoding it was written. One that is no UTF-8 comes from an older program, and is read as Western
 * unless it clearly isn't. Then the letters stay broken, since any other guess could be as wrong.
 */
export function textFrom(bytes: Uint8Array): string {
  if (bytes[0] === 0xff && bytes[1] === 0xfe) return fromPairs(bytes, 1);
  if (bytes[0] === 0xfe && bytes[1] === 0xff) return fromPairs(bytes, 0);
  const text = new TextDecoder().decode(bytes);
  if (!isBroken(text)) return text; // A single broken letter among whole ones was broken before.
  const western = fromWindows(bytes);
  return 20 * countOf(western, ODD) > countOf(western, /[\x80-\uffff]/g) ? text : western;
}
