/*
 * Zod schemas for what the wiki receives, from spaces and pages to reviews, imports, searches and
 * questions. They check the form of a request, not whether the ids in it exist. The exported types
 * are input types, so they describe what a caller sends.
 */
import { z } from 'zod';

import { partialOf, text, trimmed, withContent } from './fields.rules';
import { WIKI_ROLES, WIKI_VISIBILITIES } from './wiki';

/**
 * An id must not be empty, but need not be a UUID. The optional ids made with text() have no such
 * minimum and let '' through.
 */
const id = text(1);

export const wikiMemberSchema = z.object({
  userId: id,
  role: z.enum(WIKI_ROLES),
  name: trimmed(0, 120).optional(),
});

/**
 * Verification takes whole days from 7 to 3650, so 365 passes while 6 and 30.5 fail.
 */
export const createWikiSpaceSchema = z.object({
  name: trimmed(1, 120),
  key: trimmed(0, 40).optional(),
  description: trimmed(0, 500).optional(),
  visibility: z.enum(WIKI_VISIBILITIES).optional(),
  approvalRequired: z.boolean().optional(),
  verificationDays: z.int().min(7).max(3650).optional(),
  helpDesk: z.boolean().optional(),
});
export type CreateWikiSpace = z.input<typeof createWikiSpaceSchema>;

/**
 * Members are accepted in a change, but dropped when a space is created, because that schema does
 * not list them. The list is optional, yet a member in it still needs a userId and a role.
 */
export const updateWikiSpaceSchema = partialOf(createWikiSpaceSchema).extend({
  members: z.array(wikiMemberSchema).max(200).optional(),
});
export type UpdateWikiSpace = z.input<typeof updateWikiSpaceSchema>;

/**
 * Space and title are required at each save. A missing body stays missing and so differs from '',
 * which is a page without text.
 */
export const saveWikiPageSchema = z.object({
  spaceId: id,
  parentId: text().nullish(),
  title: trimmed(1, 200),
  slug: trimmed(0, 80).optional(),
  body: text(0, 200_000).optional(),
  restricted: z.boolean().optional(),
  readerIds: z.array(id).max(100).optional(),
});
export type SaveWikiPage = z.input<typeof saveWikiPageSchema>;

/**
 * The comment is optional for both decisions, so changes can be requested without a reason.
 */
export const wikiReviewSchema = z.object({
  decision: z.enum(['approve', 'request_changes']),
  comment: trimmed(0, 4000).optional(),
});

export const wikiCommentSchema = z.object({ body: trimmed(1, 4000), anchor: trimmed(0, 200).optional() });

export const wikiCommentPatchSchema = z.object({ resolved: z.boolean() });

export const wikiTemplateSchema = z.object({
  name: trimmed(1, 120),
  body: text(0, 100_000),
  spaceId: text().nullish(),
});

/**
 * The limit is ten times that of a page's body. `register` comes last, since it applies to the
 * finished schema object.
 */
export const wikiImportSchema = z
  .object({
    spaceId: id,
    source: z.enum(['markdown', 'confluence', 'notion']),
    text: trimmed(1, 2_000_000),
  })
  .register(withContent);
export type WikiImport = z.input<typeof wikiImportSchema>;

export const wikiAskSchema = z.object({ question: trimmed(1, 500), spaceId: text().optional() });
export type WikiAsk = z.input<typeof wikiAskSchema>;

export const wikiFeedbackSchema = z.object({ eventId: id, helpful: z.boolean() });
export type WikiFeedback = z.input<typeof wikiFeedbackSchema>;

/**
 * A search for blanks is refused, unlike in the ticket list, where an empty `q` passes.
 */
export const wikiSearchSchema = z.object({ q: trimmed(1, 200), spaceId: text().optional() });

export const wikiDraftSchema = z.object({ spaceId: id, title: trimmed(1, 200) });
export type WikiDraft = z.input<typeof wikiDraftSchema>;

export const wikiTaskSchema = z.object({ projectId: id, title: trimmed(1, 300) });

export const wikiRestoreSchema = z.object({ revisionId: id });
