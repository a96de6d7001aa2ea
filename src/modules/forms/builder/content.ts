import { plainName } from '@/shared/basics/plainName';
import type { FormRecord } from '@/shared/forms';
import type { UpdateForm } from '@/shared/requests';

/** What the builder changes of a form. The limit is a text until it is saved, so that people can type it. */
export const contentOf = ({ name, slug, draft: { pages, settings } }: FormRecord) => ({
  name,
  slug,
  pages,
  description: settings.description,
  confirmation: settings.confirmation,
  limit: settings.maxResponses === null ? '' : String(settings.maxResponses),
});
export type Content = ReturnType<typeof contentOf>;

const SLUG = /^[a-z0-9][a-z0-9-]{0,60}$/;

const limitFrom = (text: string) => (text.trim() === '' ? null : Number(text));

/** Why the server would refuse the content, in words. */
export function refusalOf({ slug, limit }: Content): string | null {
  if (!SLUG.test(slug)) return 'The public slug uses lowercase letters, numbers, and hyphens.';
  const most = limitFrom(limit);
  const isLimit = most === null || (Number.isInteger(most) && most >= 1);
  return isLimit ? null : 'The response limit needs a whole number, or leave it empty.';
}

/** Name and draft as the server keeps them: without blanks around their texts. */
export const asKept = (seen: Pick<FormRecord, 'name' | 'draft'>): typeof seen =>
  JSON.parse(JSON.stringify(seen), (_, value) => (typeof value === 'string' ? plainName(value).trim() : value));

/** The form with this content. */
export const requestOf = ({ draft }: FormRecord, { name, slug, pages, limit, ...texts }: Content): UpdateForm => ({
  name: name.trim(),
  slug,
  draft: { ...draft, pages, settings: { ...draft.settings, ...texts, maxResponses: limitFrom(limit) } },
});
