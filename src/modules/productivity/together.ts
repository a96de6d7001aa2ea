import { RequestFailure } from '@/api/http';
import { newId } from '@/shared/basics/newId';
import type { RichDoc } from '@/shared/docs';
import type { SuiteFile } from '@/shared/suiteFiles';

export type Ways<File, Content> = {
  contentOf: (file: File) => Content;
  ask: () => Promise<File>;
  /** Sends the content. It fails when another editor has written since the state that this is based on (optimistic locking). */
  send: (content: Content, basis: { basedOn: string; editor: string }) => Promise<File>;
  merge: (...states: States<Content>) => Promise<Content>;
};

/** The state on which the own changes of an editor are based. */
export type Basis<Content> = {
  editor: string;
  before: Content;
  /** When the newest state was written that the editor knows of. */
  basedOn: string;
  /** When the server last heard this editor, as far as is known. */
  heard?: string;
  /** Content that was sent and got no answer yet. It may have arrived, and then the changes go on from there. */
  sent?: Content;
};

type States<Content> = [before: Content, theirs: Content, own: Content];

// The code that merges two states loads after the editor that may need it.
const merging = () => import('./merging');
export const merge = async <Content>(...states: States<Content>) => (await merging()).merge(...states);
export const mergeDocs = async (...states: States<RichDoc>) => (await merging()).mergeDocs(...states);

/** The server's state of the file, when it refuses content because somebody else has written meanwhile. */
export const newestIn = <File>(failure: unknown) =>
  failure instanceof RequestFailure && failure.status === 409
    ? (failure.body as { newest?: File } | undefined)?.newest
    : undefined;

/**
 * Saves the content of a file in which others may write at the same time, and merges their changes. `left` is where an
 * editor stood that has ended before all was saved.
 */
export function writeTogether<File extends SuiteFile, Content>(
  file: File,
  { contentOf, ask, send, merge }: Ways<File, Content>,
  left?: Basis<Content>,
) {
  // The code loads early: when two people have written, the app may have been updated, and only a new page finds it.
  merging().catch(() => {});
  let basis: Basis<Content> = left ?? { editor: newId(), before: contentOf(file), basedOn: file.updatedAt };
  /** The newest state, if it holds something that the editor does not. */
  let theirs: Content | undefined;
  if (left) goOnBeside(file);

  function goOnBeside(newest: File) {
    const { editor, before, sent, heard: known } = basis;
    const heard = newest.heard?.[editor] ?? known;
    const hasArrived = sent !== undefined && heard !== known;
    basis = { editor, before: hasArrived ? sent : before, basedOn: newest.updatedAt, heard };
    theirs = contentOf(newest);
  }

  async function save(own: Content): Promise<File> {
    if (basis.sent !== undefined) goOnBeside(await ask());
    const { editor, before, basedOn } = basis;
    const content = theirs === undefined ? own : await merge(before, theirs, own);
    basis = { ...basis, sent: own };
    try {
      const saved = await send(content, { basedOn, editor });
      basis = { editor, before: own, basedOn: saved.updatedAt, heard: saved.heard?.[editor] };
      theirs = content === own ? undefined : content;
      return saved;
    } catch (failure) {
      const newest = newestIn<File>(failure);
      if (!newest) throw failure;
      goOnBeside(newest);
      return save(own);
    }
  }

  return {
    save,
    basis: () => basis,
    /** Tells that the editor shows another state of the file, from which the person goes on. */
    goOn: (before: Content, updatedAt: string) => {
      basis = { ...basis, before };
      if (updatedAt < basis.basedOn) return;
      theirs = undefined;
      basis.basedOn = updatedAt;
    },
  };
}
