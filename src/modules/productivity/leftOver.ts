import { useEffect, useEffectEvent } from 'react';

import { isLost } from '@/api/http';
import { keepUnfinished, reviewUnfinished, takeUnfinished, unfinishedAt, writeDown } from '@/session/unfinished';
import { newId } from '@/shared/newId';
import { isReadOnly, type SuiteFile } from '@/shared/suiteFiles';

import { isSafe, type SaveStatus } from './saving';
import { type Basis, type Ways, writeTogether } from './together';

/** What was not saved when the app or the session ended, and what it goes on from. */
type Left<Content> = { content: Content; basis: Basis<Content> };

const placeOf = (id: string) => `file ${id}`;
/** The same file may be open in several windows of a browser, and each may leave something. */
const WINDOW = newId();

/** What is longer could not be read again on every phone, and would take all the rest with it. */
const LONGEST = 1_000_000;

function textsOf<Content>(id: string, content: Content | undefined, basis: Basis<Content>) {
  const left = { content, basis };
  return content && JSON.stringify(left).length < LONGEST ? { [`${placeOf(id)} ${WINDOW}`]: left } : {};
}

/** What an editor could not save yet outlives the end of the app, and of the session. */
export function useLeftOver<Content>(
  id: string,
  status: SaveStatus,
  unsaved: () => Content | undefined,
  basis: () => Basis<Content>,
  askPage?: () => Promise<unknown>,
) {
  const read = useEffectEvent(() => textsOf(id, unsaved(), basis()));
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
      newest = await writeTogether(newest, ways, left.basis).save(left.content);
      takeUnfinished(place);
      reviewUnfinished();
    } catch (failure) {
      if (isLost(failure)) throw failure; // What was refused waits for the next opening.
    }
  return newest;
}
