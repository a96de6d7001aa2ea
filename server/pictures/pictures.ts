import type { VisitorDoors } from '../core/doors';
import { FileAnswer, type ReceivedFile } from '../core/files';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { newToken } from '../core/tokens';

type Picture = Omit<ReceivedFile, 'size'>;

const pictures = (org: Org) => org.records<Picture>('picture');

/** How a picture begins, by its type. */
const BEGINNINGS: [contentType: string, start: RegExp][] = [
  ['image/png', /^\x89PNG/],
  ['image/jpeg', /^\xff\xd8\xff/],
  ['image/gif', /^GIF8/],
  ['image/webp', /^RIFF.{4}WEBP/s],
];

/** Takes a file that is a picture and not too large. Its content says so, whatever its name claims. */
export function acceptPicture(org: Org, file: ReceivedFile, mostMegabytes: number): Picture {
  const decline = () => refuse(400, `Choose a PNG, JPEG, GIF or WebP picture of at most ${mostMegabytes} MB.`);
  if (file.size > mostMegabytes * 1024 ** 2) decline();
  const start = org.files.read(file.id)?.toString('latin1', 0, 12) ?? '';
  const [contentType] = BEGINNINGS.find(([, beginning]) => beginning.test(start)) ?? decline();
  return { ...file, contentType };
}

/** Shows a picture to everybody who has its address: logos are seen before a sign-in, and in mail. Gives the address. */
export function publishPicture(org: Org, { id, filename, contentType }: Picture): string {
  const key = newToken();
  pictures(org).put({ id, filename, contentType });
  org.publish('picture', key, id);
  return `/pictures/${key}`;
}

export function picturePages(open: VisitorDoors) {
  open.get('/pictures/:key', ({ store, params }) => {
    const { org, id } = store.published('picture', params.key) ?? refuse(404, 'This picture does not exist.');
    const [file, picture] = [org.files.find(id), pictures(org).find(id)];
    return file && picture ? new FileAnswer(file, picture) : refuse(404, 'This picture does not exist.');
  });
}
