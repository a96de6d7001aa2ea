import { countLabel } from '@/shared/basics/countLabel';

import { html } from '../core/page';
import { headOf } from '../core/people';
import { type Person, users, worksHere } from '../core/session';
import type { Org } from '../core/store';
import { deliverMail } from '../mail/mail';
import type { StoredItem } from '../projects/records';
import type { StoredRule } from './records';

/** What a rule tells somebody, and of which items. */
type News = { rule: StoredRule; person: Person; message: string; items: StoredItem[] };

/** During a daily pass, what it has found for each person so far. */
let found: Map<string, News> | null = null;

function writeNews(org: Org, { rule, person, message, items }: News) {
  const author = users(org).find(rule.authorId ?? '');
  const { email, fullName } = author && worksHere(author) ? author : headOf(org);
  const [first] = items;
  const subject =
    items.length > 1 ? `${message}: ${countLabel(items.length, 'item')}` : `${first?.key} ${first?.title}`;
  const body = html`<p>${message}</p>${items.map(({ key, title }) => html`<p>${key} ${title}</p>`)}`.text;
  deliverMail(
    org,
    { email, name: fullName },
    { to: [{ email: person.email, name: person.fullName }], subject: subject.slice(0, 255), body },
  );
}

/** Writes to somebody about an item: at once, or in the one letter of the pass that has found it. */
export function tell(org: Org, item: StoredItem, about: Omit<News, 'items'>) {
  if (!found) return writeNews(org, { ...about, items: [item] });
  const key = [about.person.id, about.rule.id, about.message].join('\n');
  found.set(key, { ...about, items: [...(found.get(key)?.items ?? []), item] });
}

/** Lets a daily pass write one letter to each person, however much it finds for them. */
export function inOneLetter(org: Org, pass: () => void) {
  found = new Map();
  try {
    pass();
    for (const news of found.values()) writeNews(org, news);
  } finally {
    found = null;
  }
}
