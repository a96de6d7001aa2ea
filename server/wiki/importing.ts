import type { output } from 'zod';

import { type SessionUser, saveWikiPageSchema, type WikiImportResult, type wikiImportSchema } from '@/shared';

import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { createPage } from './pages';
import { writableSpace } from './spaces';

const LONGEST_TITLE = 200;
/** Nobody reads more drafts, and a script pasted by mistake has a comment in every other line. */
const MOST = 500;

/** Every heading of the first level begins a page. One within a block of code is no heading. */
export function splitMarkdown(text: string): { title: string; body: string }[] {
  const pages: { title: string; lines: string[] }[] = [{ title: '', lines: [] }];
  let isCode = false;
  for (const line of text.split(/\r?\n/)) {
    if (/^\s*(```|~~~)/.test(line)) isCode = !isCode;
    const title = isCode ? undefined : line.match(/^# +(\S.*)/)?.[1]?.trimEnd();
    if (title) pages.push({ title: title.slice(0, LONGEST_TITLE), lines: [] });
    else pages.at(-1)?.lines.push(line);
  }
  return pages
    .map(({ title, lines }) => ({ title: title || 'Imported page', body: lines.join('\n').trim() }))
    .filter(({ title, body }, index) => index > 0 || body !== '' || title !== 'Imported page');
}

export function importPages(
  org: Org,
  user: SessionUser,
  { spaceId, text }: output<typeof wikiImportSchema>,
): WikiImportResult {
  const space = writableSpace(org, user, spaceId);
  const drafts = splitMarkdown(text);
  if (drafts.length > MOST) refuse(400, `This text has ${drafts.length} headings. Import at most ${MOST} at a time.`);
  for (const page of drafts) {
    if (!saveWikiPageSchema.shape.body.safeParse(page.body).success)
      refuse(400, `“${page.title}” is too long for one page. Divide it by another “# ” heading.`);
    createPage(org, user, { ...page, spaceId });
  }
  return { created: drafts.length, note: `They wait in “${space.name}”, under Drafts & reviews.` };
}
