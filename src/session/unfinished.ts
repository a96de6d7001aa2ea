import type { StoreApi } from 'zustand';

import { isLeaving } from '@/platform/holdPage';
import { lastWords } from '@/platform/lastWords';
import { onBackground } from '@/platform/onBackground';
import { reloads } from '@/platform/reloads';

import { keepTyped } from './keepTyped';
import { onSignOut } from './person';

/** What somebody has typed and not saved, by the place where it stands. */
type Texts = Record<string, unknown>;
/** The same on the device, with the screens that were open, so that the next start leads there. */
type Left = { userId: string; texts: Texts; screens?: object };

/** Whose texts these are. They outlive a session that has run out, and go with a sign-out. */
let owner: string | undefined;
/** Nothing is written for somebody whose session has ended: the device may be in other hands. */
let isSignedIn = false;
/** What an earlier start or session has left. Each place takes its own. */
let waiting: Texts = {};
let screens: object | undefined;
/** Those that were open when a session has ended. */
let lastScreens: object | undefined;
const places = new Set<() => Texts>();
/** Pages of their own, which hold the last words and are asked for them. */
const pages = new Set<() => Promise<unknown>>();
const stores = new Set<() => void>();

const isEmpty = (texts: Texts) => Object.keys(texts).length === 0;
const collect = (): Texts => Object.assign({ ...waiting }, ...[...places].map((read) => read()));

/** Days and times are dates again when they are read, and not their texts. */
function keepDate(this: Texts, name: string, text: unknown) {
  return this[name] instanceof Date ? { '@date': text } : text;
}
const readDate = (_: string, value: { '@date'?: string } | null) =>
  typeof value?.['@date'] === 'string' ? new Date(value['@date']) : value;

/** Whether the device may hold something of it. */
let isWritten = false;

function forgetWritten() {
  if (isWritten) lastWords.forget().catch(() => {});
  isWritten = false;
}

async function write() {
  // Whoever was asked, and closes the page all the same, gives up what is typed there, and not what still waits.
  const texts = isLeaving() ? waiting : collect();
  const left: Left | undefined = owner && isSignedIn ? { userId: owner, texts, screens } : undefined;
  isWritten = left !== undefined && !isEmpty(left.texts);
  await (isWritten ? lastWords.write(JSON.stringify(left, keepDate)) : lastWords.forget());
}

/** Brings to the device what is unsaved now. */
export function writeDown() {
  if (owner && isSignedIn) keepTyped(write).catch(() => {});
}

/** A page that is reloaded shows the same screens again, for as long as the person is signed in. */
const keepScreens = () =>
  reloads.write(owner && isSignedIn && screens ? JSON.stringify({ userId: owner, screens }, keepDate) : null);

/** Until every page has handed over what was typed there, or does not answer. */
export const hearPages = () => Promise.allSettled([...pages].map((ask) => ask()));

// Once the person has left the app, a phone ends it whenever it wants, and so do browsers on phones with their pages.
onBackground(() => {
  writeDown();
  keepScreens();
  if (pages.size > 0) void hearPages().then(writeDown);
});

/** What was saved after all, such as while the person was in another app, must not come back. */
export function reviewUnfinished() {
  if (isWritten) writeDown();
}

onSignOut(lastWords.forgetAll);
onSignOut(async () => reloads.write(null));

/** Whoever signs out leaves nothing behind. */
export function dropUnfinished() {
  owner = undefined;
  waiting = {};
}

/** At the start, what was left when a phone has ended the app. Gives the screens that were open. */
export async function recallUnfinished(): Promise<object | undefined> {
  try {
    const all: Left[] = (await lastWords.read()).map((text) => JSON.parse(text, readDate));
    const last = all.at(-1) ?? (JSON.parse(reloads.read() ?? 'null', readDate) as Left | null);
    if (!last) return;
    isWritten = all.length > 0;
    owner = last.userId;
    waiting = Object.assign({}, ...all.flatMap(({ userId, texts }) => (userId === owner ? [texts] : [])));
    screens = last.screens; // The app may end again before any of them has been seen.
    return screens;
  } catch {
    // What cannot be read counts as never written.
  }
}

/** Before the screens of somebody go whose session has ended. */
export function holdUnfinished() {
  if (owner) waiting = collect();
  lastScreens = screens;
  // The person may have left the app while its pages were heard. What an earlier start has left waits for its writer.
  if (isSignedIn) forgetWritten();
  isSignedIn = false;
}

/** Before the screens go while the person stays. Gives those that are open, to go on there. */
export function leaveScreens() {
  if (!isSignedIn) return; // What waits belongs to whoever signs in again.
  waiting = collect();
  for (const refill of stores) refill(); // What a store holds, it holds still.
  return screens;
}

/** Whether the screens that were open are those of this person. Another one may have signed in on another page. */
export const areScreensOf = (userId: string) => owner === userId;

/** Where somebody goes on who signs in again after that, if something waits for them there. */
export const screensLeftBy = (userId: string) => (owner === userId && isAnythingWaiting() ? lastScreens : undefined);

/** Another person finds nothing of it. */
export function welcome(userId: string) {
  if (owner !== userId) {
    waiting = {};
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
    reviewUnfinished(); // What was discarded must not come back either.
  };
}

export const isAnythingWaiting = () => !isEmpty(waiting);

/** What waits at all places whose names begin so. */
export const unfinishedAt = <Typed>(name: string) =>
  Object.entries(waiting).filter(([place]) => place.startsWith(name)) as [place: string, typed: Typed][];

export function takeUnfinished<Typed>(place: string): Typed | undefined {
  const { [place]: typed, ...others } = waiting;
  waiting = others;
  return typed as Typed | undefined;
}

/** The same for texts that a store holds. */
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
