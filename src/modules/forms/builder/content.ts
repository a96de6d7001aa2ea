import type { FormRecord } from '@/shared/forms';

import { toEdit } from '../merge';
import { saveDraft } from '../saveDraft';

/** What the builder changes of a form. The limit is a text until it is saved, so that people can type it. */
export const contentOf = ({ name, slug, draft: { pages, settings } }: FormRecord) => ({
  name,
  slug,
  pages: toEdit(pages),
  description: settings.description,
  confirmation: settings.confirmation,
  limit: settings.maxResponses === null ? '' : String(settings.maxResponses),
});
export type Content = ReturnType<typeof contentOf>;

const SLUG = /^[a-z0-9][a-z0-9-]{0,60}$/;

const limitFrom = (text: string) => (text.trim() === '' ? null : Number(text));

/** What would be refused, in words. */
export function refusalOf({ slug, limit }: Content): string | null {
  if (!SLUG.test(slug)) return 'The public slug uses lowercase letters, numbers, and hyphens.';
  const most = limitFrom(limit);
  const isLimit = most === null || (Number.isInteger(most) && most >= 1);
  return isLimit ? null : 'The response limit needs a whole number, or leave it empty.';
}

/** Saves what has been changed, and nothing else. */
export function saveContent(id: string, { name, slug, pages, limit, ...texts }: Partial<Content>): Promise<FormRecord> {
  const settings = { ...texts, ...(limit !== undefined && { maxResponses: limitFrom(limit) }) };
  const names = { ...(name !== undefined && { name: name.trim() }), ...(slug !== undefined && { slug }) };
  return saveDraft(id, { pages, settings }, names);
}
