import type { output } from 'zod';

import {
  plainName,
  type SessionUser,
  saveWikiPageSchema,
  type WikiImportResult,
  type wikiImportSchema,
} from '@/shared';
import { cut } from '@/shared/basics/cut';

import { someAtATime } from '../core/jobs';
import { plainTitle } from '../core/markdown';
import { refuse } from '../core/refusals';
import { findPerson } from '../core/session';
import type { Org } from '../core/store';
import { createPage } from './pages';
import { mayWrite, spacesFor, writableSpace } from './spaces';

const LONGEST_TITLE = 200;
const UNNAMED = 'Imported page';
/** The most drafts of an import. Nobody reads more, and a script pasted by mistake has a comment in every other line. */
const MOST = 500;

/** Blocks of code, in which nothing is a heading, and the ways to write a heading of the first level. */
const HEADINGS = new RegExp(
  [
    /^[ \t]*(```|~~~)[\s\S]*?(?:\n[ \t]*\1|$(?![\s\S]))/,
    /^ {0,3}# +(\S.*)/,
    /^ {0,3}<h1\b[^<>]{0,300}>([\s\S]{0,300}?)<\/h1>/,
    /^(\S.*)\n=+[ \t]*$/,
  ]
    .map(({ source }) => source)
    .join('|'),
  'gim',
);

/** Every heading of the first level begins a page. */
export function splitMarkdown(text: string): { title: string; body: string }[] {
  const whole = text.replaceAll('\r\n', '\n');
  const found = [...whole.matchAll(HEADINGS)].flatMap((match) => {
    const [{ length }, code, ...ways] = match;
    const title = ways.join('').slice(0, 1000).replace(/ #+$/, '');
    return code ? [] : { title: plainName(plainTitle(title)), from: match.index, to: match.index + length };
  });
  const pages = found.map(({ title, to }, index) => ({
    title: cut(title, LONGEST_TITLE) || UNNAMED,
    body: whole.slice(to, found[index + 1]?.from).trim(),
  }));
  const before = whole.slice(0, found[0]?.from).trim();
  return before ? [{ title: UNNAMED, body: before }, ...pages] : pages;
}

const createAll = someAtATime(
  'make the pages of an import',
  50,
  (org, { userId, spaceId }: { userId: string; spaceId: string }, pages: { title: string; body: string }[]) => {
    const user = findPerson(org, userId);
    // The person may no longer write there.
    if (user && spacesFor(org, user).some((space) => space.id === spaceId && mayWrite(space, user)))
      for (const page of pages) createPage(org, user, { ...page, spaceId });
  },
);

export function importPages(
  org: Org,
  user: SessionUser,
  { spaceId, text }: output<typeof wikiImportSchema>,
): WikiImportResult {
  const space = writableSpace(org, user, spaceId);
  const drafts = splitMarkdown(text);
  if (drafts.length > MOST) refuse(400, `This text has ${drafts.length} headings. Import at most ${MOST} at a time.`);
  const tooLong = drafts.find(({ body }) => !saveWikiPageSchema.shape.body.safeParse(body).success);
  if (tooLong) refuse(400, `“${tooLong.title}” is too long for one page. Divide it by another “# ” heading.`);
  createAll(org, { userId: user.id, spaceId }, drafts);
  return { created: drafts.length, note: `They wait in “${space.name}”, under Drafts & reviews.` };
}
