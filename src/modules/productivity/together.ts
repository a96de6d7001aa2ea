import { RequestFailure } from '@/api/http';
import type { RichDoc } from '@/shared/docs';
import { newId } from '@/shared/newId';
import type { SuiteFile } from '@/shared/suiteFiles';

export type Ways<File, Content> = {
  contentOf: (file: File) => Content;
  /** Fails when another editor has written since the state that the content is based on. */
  send: (content: Content, basis: { basedOn: string; editor: string }) => Promise<File>;
  merge: (...states: States<Content>) => Promise<Content>;
};

/**
 * What the editor's own changes began with, and the newest state if it holds something that the editor does not. Where
 * that was is known by its time.
 */
export type Basis<Content> = { before: Content; theirs?: Content; basedOn: string };

type States<Content> = [before: Content, theirs: Content, own: Content];

// What brings two states together loads after the editor that may need it.
const merging = () => import('./merging');
export const merge = async <Content>(...states: States<Content>) => (await merging()).merge(...states);
export const mergeDocs = async (...states: States<RichDoc>) => (await merging()).mergeDocs(...states);

/** What the server holds, when it refuses a content because somebody else has written meanwhile. */
export const newestIn = <File>(failure: unknown) =>
  failure instanceof RequestFailure && failure.status === 409
    ? (failure.body as { newest?: File } | undefined)?.newest
    : undefined;

/** Saves the content of a file in which others may write at the same time. What they have changed meanwhile stays. */
export function writeTogether<File extends SuiteFile, Content>(
  file: File,
  ways: Ways<File, Content>,
  basis: Basis<Content> = { before: ways.contentOf(file), basedOn: file.updatedAt },
) {
  const { contentOf, send, merge } = ways;
  // Once two people have written, it is too late: the app may have been updated, and only a new page finds its code.
  merging().catch(() => {});
  const editor = newId();
  let { before, theirs, basedOn } = basis;

  async function save(own: Content): Promise<File> {
    const content = theirs === undefined ? own : await merge(before, theirs, own);
    try {
      const saved = await send(content, { basedOn, editor });
      before = own;
      theirs = content === own ? undefined : content;
      basedOn = saved.updatedAt;
      return saved;
    } catch (failure) {
      const newest = newestIn<File>(failure);
      if (!newest) throw failure;
      theirs = contentOf(newest);
      basedOn = newest.updatedAt;
      return save(own);
    }
  }

  return {
    save,
    basis: (): Basis<Content> => ({ before, theirs, basedOn }),
    /** The editor shows another state of the file, and the person goes on from there. */
    goOn: (content: Content, updatedAt: string) => {
      before = content;
      if (updatedAt < basedOn) return;
      theirs = undefined;
      basedOn = updatedAt;
    },
  };
}
