import { useEffect, useEffectEvent } from 'react';

import { isLost } from '@/api/http';
import { lastWords } from '@/platform/storage/lastWords';
import { keepUnfinished, reviewUnfinished, takeUnfinished, unfinishedAt, writeDown } from '@/session/unfinished';
import { newId } from '@/shared/basics/newId';
import { isReadOnly, type SuiteFile } from '@/shared/suiteFiles';

import { isSafe, type SaveStatus } from './saving';
import { type Basis, type Ways, writeTogether } from './together';

/** Content that was not saved when the app or the session ended, and what it goes on from. */
type Left<Content> = { content: Content; basis: Basis<Content> };

const placeOf = (id: string) => `file ${id}`;
/** This window's id. The same file may be open in several, and each may leave something. */
const WINDOW = newId();

const whole = <Content>(...states: Content[]) => states;

function textsOf<Content>(id: string, own: Content, basis: Basis<Content>, shorten: typeof whole<Content>) {
  const { before, sent } = basis;
  const [content, start, underWay] = shorten(own, before, ...(sent === undefined ? [] : [sent]));
  // A very long text is kept without the one that is under way, and may come twice if that has arrived.
  const left = [underWay, undefined]
    .map((unanswered) => ({ content, basis: { ...basis, before: start, sent: unanswered } }))
    .find((one) => JSON.stringify(one).length < lastWords.longest);
  return left ? { [`${placeOf(id)} ${WINDOW}`]: left } : {};
}

/**
 * Keeps what an editor could not save yet beyond the end of the app, and of the session. `shorten` leaves out the parts
 * that have not changed.
 */
export function useLeftOver<Content>(
  id: string,
  status: SaveStatus,
  unsaved: () => Content | undefined,
  basis: () => Basis<Content>,
  { askPage, shorten = whole }: { askPage?: () => Promise<unknown>; shorten?: typeof whole<Content> } = {},
) {
  const read = useEffectEvent(() => {
    const own = unsaved();
    return own ? textsOf(id, own, basis(), shorten) : {};
  });
  useEffect(() => keepUnfinished(() => read(), askPage), [askPage]);
  useEffect(() => {
    if (isSafe(status)) reviewUnfinished();
    if (status === 'error') writeDown();
  }, [status]);
}

/** Opens a file, and saves what was left of it together with what others have written since. */
export async function openWithLeftOver<File extends SuiteFile, Content>(ways: Ways<File, Content>) {
  let newest = await ways.ask();
  for (const [place, left] of isReadOnly(newest) ? [] : unfinishedAt<Left<Content>>(placeOf(newest.id)))
    try {
      newest = await writeTogether(newest, ways, left.basis).save(left.content);
      takeUnfinished(place);
      reviewUnfinished();
    } catch (failure) {
      if (isLost(failure)) throw failure; // Refused content waits for the next opening.
    }
  return newest;
}
