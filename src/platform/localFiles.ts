import { fetch } from 'expo/fetch'; // This one answers as soon as the headers are there.
import { Directory, File, Paths } from 'expo-file-system';
import { isAvailableAsync, shareAsync } from 'expo-sharing';

import { textFrom } from '@/shared/textFrom';

/** A copy of a file on this device. It goes when the person signs out. */
export type LocalFile = { uri: string; name: string; type: string };

/** In letters. Phones count bytes, of which they take 255, and some scripts need three for each letter. */
const LONGEST_NAME = 80;

const folder = new Directory(Paths.cache, 'files');
if (folder.exists) folder.delete(); // What an earlier run has brought, nobody finds again.
let made = 0;

/** A place of its own for each file: many share a name. */
function place(name: string) {
  const own = new Directory(folder, `${Date.now()}-${made++}`);
  own.create({ intermediates: true });
  const plain = name.replace(/[#?%/\\:*"<>|]+/g, '_');
  return new File(own, [...plain].slice(-LONGEST_NAME).join('') || 'file');
}

export async function keepFile(name: string, type: string, content: ArrayBuffer | string): Promise<LocalFile> {
  const file = place(name);
  file.write(typeof content === 'string' ? content : new Uint8Array(content));
  return { uri: file.uri, name, type };
}

/** What stands in a text file that the person has chosen. */
export const readText = async (uri: string): Promise<string> => textFrom(await new File(uri).bytes());

/** Takes in a file that the system has made. Where that fails, the file stays in its place and is as good. */
export async function adoptFile(uri: string, name: string, type: string): Promise<LocalFile> {
  const file = new File(uri);
  await file.move(place(name)).catch(() => {});
  return { uri: file.uri, name, type };
}

/** A download that fails does not say why, but the server does when it is asked again. */
async function reasonAt(address: string, headers: Record<string, string>): Promise<string | undefined> {
  const answer = await fetch(address, { headers });
  if (!answer.ok) return (await answer.json()).message;
  await answer.body?.cancel();
}

/** Fails in the server's words, or without any. */
export async function downloadFile(address: string, headers: Record<string, string>, name: string): Promise<LocalFile> {
  const { uri, type } = await File.downloadFileAsync(address, place(name), { headers }).catch(async () => {
    throw new Error(await reasonAt(address, headers).catch(() => undefined));
  });
  return { uri, name, type };
}

/** Gives a file to the person: through the share sheet on a phone, as a download in a browser. False where neither is. */
export async function shareFile({ uri, name, type }: LocalFile): Promise<boolean> {
  if (!(await isAvailableAsync())) return false;
  await shareAsync(uri, { mimeType: type || undefined, dialogTitle: name });
  return true;
}

/** The pickers keep copies of what people have chosen, too. */
export function forgetFiles(): void {
  for (const kept of [folder, new Directory(Paths.cache, 'DocumentPicker'), new Directory(Paths.cache, 'ImagePicker')])
    if (kept.exists) kept.delete();
}
