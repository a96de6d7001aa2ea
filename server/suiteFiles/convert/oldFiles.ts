import { CFB } from '@e965/xlsx';

import { refuseSealed } from './unpack';

/** An office file of before 2007 is a small file system of its own. Gives the first of these parts that it has. */
export function partIn(file: Uint8Array, ...names: string[]): Buffer {
  const parts = CFB.read(Buffer.from(file), { type: 'buffer' });
  const [part] = names.flatMap((name): { content: Uint8Array }[] => CFB.find(parts, name) ?? []);
  if (!part && CFB.find(parts, 'EncryptedPackage')) refuseSealed();
  if (!part) throw new Error(`There is no ${names.join(' and no ')} in this file.`);
  return Buffer.from(part.content);
}
