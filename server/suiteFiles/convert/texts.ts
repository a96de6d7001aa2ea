/** A text in whichever way it was written down. What is no UTF-8 comes from an older program. */
export function readText(bytes: Uint8Array) {
  const text = new TextDecoder(bytes[0] === 0xff && bytes[1] === 0xfe ? 'utf-16le' : 'utf-8').decode(bytes);
  return text.includes('\ufffd') ? new TextDecoder('windows-1252').decode(bytes) : text;
}
