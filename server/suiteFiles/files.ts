import { randomUUID } from 'node:crypto';

import type { SessionUser, ShareEntry, SuiteFile } from '@/shared';

import { now } from '../core/clock';
import { marksOf } from '../core/marks';
import type { Org } from '../core/store';
import { type Figures, factsOf, type Kind } from './kinds';
import { ReadContent } from './saves';

/** A document, a spreadsheet or a presentation. */
export type StoredFile = {
  id: string;
  title: string;
  folderId: string | null;
  /** The file in Drive from which it was made. */
  sourceDriveFileId?: string;
  ownerId: string;
  createdAt: string;
  updatedAt: string;
  trashedAt: string | null;
  shares: ShareEntry[];
  /** Whether anybody shares it, as a field to search by. */
  isShared: boolean;
  lastEditedBy: string;
  /** The id of its content, which lies among the organisation's files, and who has written that. */
  bodyId: string;
  writtenBy: string;
  /** When the content was written, and in which session of the editor. */
  writtenAt?: string;
  writtenIn?: string;
  heard?: SuiteFile['heard'];
  figures: Figures;
};

export const filesOf = (org: Org, { area }: Kind) => org.records<StoredFile>(area);

export const marks = (org: Org, { area }: Kind) => marksOf(org, area);

export const keepBody = (org: Org, body: unknown) =>
  org.files.put(body instanceof ReadContent ? body.about.json : JSON.stringify(body ?? null));

export const readBody = (org: Org, { bodyId }: Pick<StoredFile, 'bodyId'>): unknown =>
  JSON.parse(String(org.files.read(bodyId) ?? null));

function put(org: Org, kind: Kind, file: Omit<StoredFile, 'figures'>, body = readBody(org, file)): StoredFile {
  const { text, figures } = body instanceof ReadContent ? body.about : factsOf(kind, body);
  return filesOf(org, kind).put({ ...file, figures }, `${file.title} ${text}`);
}

type NewFile = Pick<StoredFile, 'title' | 'sourceDriveFileId'> & { folderId?: string | null; body: unknown };

export function add(org: Org, user: SessionUser, kind: Kind, { body, folderId = null, ...about }: NewFile) {
  const time = now().toISOString();
  const file = {
    ...about,
    id: randomUUID(),
    folderId,
    ownerId: user.id,
    createdAt: time,
    updatedAt: time,
    trashedAt: null,
    shares: [],
    isShared: false,
    lastEditedBy: user.id,
    bodyId: keepBody(org, body),
    writtenBy: user.id,
    writtenAt: time,
  };
  return put(org, kind, file, body);
}

type Change = Partial<Pick<StoredFile, 'title' | 'folderId' | 'bodyId' | 'writtenIn'>> & {
  body?: unknown;
  /** The open editor that has written the content, where it says so. */
  editor?: string;
};

/** How many editors of a file learn whether their last words have arrived. */
const MOST_HEARD = 20;

const hear = (heard: SuiteFile['heard'] = {}, editor: string, time: string) =>
  Object.fromEntries([...Object.entries(heard).filter(([name]) => name !== editor), [editor, time]].slice(-MOST_HEARD));

/** Keeps what somebody has changed. New content comes as such, or lies among the files already. */
export function change(
  org: Org,
  user: SessionUser,
  kind: Kind,
  file: StoredFile,
  { body, bodyId = body === undefined ? undefined : keepBody(org, body), writtenIn, editor, ...about }: Change,
) {
  if (bodyId) org.files.remove(file.bodyId);
  const time = now().toISOString();
  const changed = {
    ...file,
    ...about,
    ...(bodyId && { bodyId, writtenBy: user.id, writtenAt: time, writtenIn }),
    ...(editor && { heard: hear(file.heard, editor, time) }),
    lastEditedBy: user.id,
    updatedAt: time,
  };
  return put(org, kind, changed, body);
}
