import type { StoreApi } from 'zustand';

import { isLeaving } from '@/platform/holdPage';
import { onBackground } from '@/platform/onBackground';
import { lastWords } from '@/platform/storage/lastWords';
import { reloads } from '@/platform/ways/reloads';

import { keepTyped } from './keepTyped';
import { onSignOut } from './person';

/** What somebody has typed and not saved, by the place where it stands. */
type Texts = Record<string, unknown>;
/** The texts on the device, with the screens that were open, so that the next start leads there. */
type Left = { userId: string; texts: Texts; screens?: object };

/** The person whose texts these are. They outlive a session that has run out, and go with a sign-out. */
let owner: string | undefined;
/** Whether the person is signed in. Nothing is written for others: the device may be in other hands. */
let isSignedIn = false;
/** Texts of an earlier start or session. Each place takes its own. */
let waiting: Texts = {};
let screens: object | undefined;
/** The screens that were open when a session ended. */
let lastScreens: object | undefined;
const places = new Set<() => Texts>();
/** Web pages within the app, which hold the last words and are asked for them. */
const pages = new Set<() => Promise<unknown>>();
const stores = new Set<() => void>();

const isEmpty = (texts: Texts) => Object.keys(texts).length === 0;
const collect = (): Texts => Object.assign({ ...waiting }, ...[...places].map((read) => read()));

/** Keeps dates as such, so that they are dates again when they are read, and not texts. */
function keepDate(this: Texts, name: string, text: unknown) {
  return this[name] instanceof Date ? { '@date': text } : text;
}
const readDate = (_: string, value: { '@date'?: string } | null) =>
  typeof value?.['@date'] === 'string' ? new Date(value['@date']) : value;

/** Whether the device may hold texts. */
let isWritten = false;

function forgetWritten() {
  if (isWritten) lastWords.forget().catch(() => {});
  isWritten = false;
}

async function writeUnfinished() {
  // Somebody who was asked, and closes the page all the same, gives up what is typed there, and not what still waits.
  const texts = isLeaving() ? waiting : collect();
  const left: Left | undefined = owner && isSignedIn ? { userId: owner, texts, screens } : undefined;
  isWritten = left !== undefined && !isEmpty(left.texts);
  await (isWritten ? lastWords.write(JSON.stringify(left, keepDate)) : lastWords.forget());
}

/** Writes the unsaved texts to the device. */
export function writeDown() {
  if (owner && isSignedIn) keepTyped(writeUnfinished).catch(() => {});
}

/** Keeps the screens for a reload of the page, for as long as the person is signed in. */
const keepScreens = () =>
  reloads.write(owner && isSignedIn && screens ? JSON.stringify({ userId: owner, screens }, keepDate) : null);

/** Waits until every page has handed over what was typed there, or does not answer. */
export const hearPages = () => Promise.allSettled([...pages].map((ask) => ask()));

// Once the person has left the app, a phone ends it whenever it wants, and so do browsers on phones with their pages.
onBackground(() => {
  writeDown();
  keepScreens();
  if (pages.size > 0) void hearPages().then(writeDown);
});

/**
 * Removes texts from the device that were saved after all, such as while the person was in another app: they must not
 * come back.
 */
export function reviewUnfinished() {
  if (isWritten) writeDown();
}

onSignOut(lastWords.forgetAll);
onSignOut(async () => reloads.write(null));

/** Removes all texts, for somebody who signs out. */
export function dropUnfinished() {
  owner = undefined;
  waiting = {};
}

/** Reads the texts that were left when a phone ended the app. Gives the screens that were open. */
export async function recallUnfinished(): Promise<object | undefined> {
  try {
    const all: Left[] = (await lastWords.read()).map((text) => JSON.parse(text, readDate));
    const last = all.at(-1) ?? (JSON.parse(reloads.read() ?? 'null', readDate) as Left | null);
    if (!last) return;
    isWritten = all.length > 0;
    owner = last.userId;
    waiting = Object.assign({}, ...all.flatMap(({ userId, texts }) => (userId === owner ? [texts] : [])));
    screens = last.screens; // The app may end again before any of the screens has been seen.
    return screens;
  } catch {
    // Texts that cannot be read count as never written.
  }
}

/** Keeps the texts of somebody whose session has ended, before their screens go. */
export function holdUnfinished() {
  if (owner) waiting = collect();
  lastScreens = screens;
  // The person may have left the app while its pages were heard. Texts of an earlier start wait for their writer.
  if (isSignedIn) forgetWritten();
  isSignedIn = false;
}

/** Keeps the texts before the screens go while the person stays. Gives the open screens, to go on there. */
export function leaveScreens() {
  if (!isSignedIn) return; // The texts that wait belong to whoever signs in again.
  waiting = collect();
  for (const refill of stores) refill(); // A store still holds its texts.
  return screens;
}

/** Whether the screens that were open are those of this person. Another one may have signed in on another page. */
export const areScreensOf = (userId: string) => owner === userId;

/** The screens on which somebody goes on who signs in again, if texts wait for them there. */
export const screensLeftBy = (userId: string) => (owner === userId && isAnythingWaiting() ? lastScreens : undefined);

/** Forgets the texts of another person, and the screens that they had open. */
export function welcome(userId: string) {
  if (owner !== userId) {
    waiting = {};
    screens = undefined;
    forgetWritten();
  }
  owner = userId;
  isSignedIn = true;
  for (const refill of stores) refill();
}

export const seeScreens = (open?: object) => {
  screens = open;
};

/** The screens that were open when they last changed. */
export const screensSeen = () => screens;

/** Registers a place where people type. It gives what is unsaved there, and has to ask its page for the last of it. */
export function keepUnfinished(read: () => Texts, askPage?: () => Promise<unknown>): () => void {
  places.add(read);
  if (askPage) pages.add(askPage);
  return () => {
    places.delete(read);
    if (askPage) pages.delete(askPage);
    reviewUnfinished(); // Discarded texts must not come back either.
  };
}

export const isAnythingWaiting = () => !isEmpty(waiting);

/** The texts that wait at all places whose names begin so. */
export const unfinishedAt = <Typed>(name: string) =>
  Object.entries(waiting).filter(([place]) => place.startsWith(name)) as [place: string, typed: Typed][];

/** Takes a text out for its place. A screen that goes because the session has ended takes back nothing of what it gave. */
export function takeUnfinished<Typed>(place: string): Typed | undefined {
  if (!isSignedIn) return;
  const { [place]: typed, ...others } = waiting;
  waiting = others;
  return typed as Typed | undefined;
}

/** Keeps the unsaved texts of a store. */
export function keepState<State extends object>(
  place: string,
  store: Pick<StoreApi<State>, 'getState' | 'setState'>,
  pick: (state: State) => Partial<State>,
) {
  keepUnfinished(() => {
    const texts = pick(store.getState());
    return Object.values(texts).every((text) => isEmpty(Object(text))) ? {} : { [place]: texts };
  });
  const refill = () => store.setState(takeUnfinished<Partial<State>>(place) ?? {});
  stores.add(refill);
  refill();
}
