import { useEffect, useEffectEvent } from 'react';

import { isLost } from '@/api/http';
import { lastWords } from '@/platform/lastWords';
import { keepUnfinished, reviewUnfinished, takeUnfinished, unfinishedAt, writeDown } from '@/session/unfinished';
import { newId } from '@/shared/newId';
import { isReadOnly, type SuiteFile } from '@/shared/suiteFiles';

import { isSafe, type SaveStatus } from './saving';
import { type Basis, type Ways, writeTogether } from './together';

/** What was not saved when the app or the session ended, and what it goes on from. */
type Left<Content> = { content: Content; basis: Pick<Basis<Content>, 'before'> };

const placeOf = (id: string) => `file ${id}`;
/** The same file may be open in several windows of a browser, and each may leave something. */
const WINDOW = newId();

function textsOf<Content>(id: string, [before, content]: [Content, Content]) {
  const left: Left<Content> = { content, basis: { before } };
  return JSON.stringify(left).length < lastWords.longest ? { [`${placeOf(id)} ${WINDOW}`]: left } : {};
}

const whole = <Content>(...states: [Content, Content]) => states;

/** What an editor could not save yet outlives the end of the app, and of the session. `shorten` leaves out what is alike. */
export function useLeftOver<Content>(
  id: string,
  status: SaveStatus,
  unsaved: () => Content | undefined,
  basis: () => Basis<Content>,
  { askPage, shorten = whole }: { askPage?: () => Promise<unknown>; shorten?: typeof whole<Content> } = {},
) {
  const read = useEffectEvent(() => {
    const own = unsaved();
    return own ? textsOf(id, shorten(basis().before, own)) : {};
  });
  useEffect(() => keepUnfinished(() => read(), askPage), [askPage]);
  useEffect(() => {
    if (isSafe(status)) reviewUnfinished();
    if (status === 'error') writeDown();
  }, [status]);
}

/** Saves what was left of a file when it is opened again, together with what others have written since. */
export async function withLeftOver<File extends SuiteFile, Content>(file: File, ways: Ways<File, Content>) {
  let newest = file;
  for (const [place, left] of isReadOnly(file) ? [] : unfinishedAt<Left<Content>>(placeOf(file.id)))
    try {
      const basis = { before: left.basis.before, theirs: ways.contentOf(newest), basedOn: newest.updatedAt };
      newest = await writeTogether(newest, ways, basis).save(left.content);
      takeUnfinished(place);
      reviewUnfinished();
    } catch (failure) {
      if (isLost(failure)) throw failure; // What was refused waits for the next opening.
    }
  return newest;
}
