/*
 * Zod schemas for what the help desk receives: tickets, comments, articles, macros, triage rules
 * and survey answers, with the queries for its lists. The enums take their values from the lists
 * in ./support, so a status added there is accepted here as well. Schemas for creating fill in
 * defaults. Those for changing are either written out with optional fields or derived with
 * partialOf from their counterpart for creating.
 */
import { z } from 'zod';

import { page, partialOf, queryBoolean, text, trimmed, uuid } from './fields.rules';
import {
  SUPPORT_TICKET_CHANNELS,
  SUPPORT_TICKET_PRIORITIES,
  SUPPORT_TICKET_STATUSES,
  TICKET_ORDERS,
  TICKET_QUEUES,
  TRIAGE_EVENTS,
} from './support';

/** The most rows of a list. Older apps ask for as many as they show. */
const MOST_AT_ONCE = 500;

const status = z.enum(SUPPORT_TICKET_STATUSES);
const priority = z.enum(SUPPORT_TICKET_PRIORITIES);
/**
 * The limit counts the tags of one request: 50 on a ticket, 30 on an article, 20 in a macro or
 * rule. A tag of blanks is refused, and duplicates are kept.
 */
const tags = (most: number) => z.array(trimmed(1, 64)).max(most);

/**
 * The address is checked as typed, neither trimmed nor put in lower case, so a blank in front of
 * it fails while capitals survive.
 */
export const createTicketSchema = z.object({
  subject: trimmed(1, 500),
  description: trimmed(0, 50_000).default(''),
  priority: priority.default('normal'),
  channel: z.enum(SUPPORT_TICKET_CHANNELS).default('portal'),
  requesterEmail: z.email().max(320),
  requesterName: trimmed(0, 200).nullish(),
  contactId: uuid().nullish(),
  assigneeId: uuid().nullish(),
  tags: tags(50).default([]),
});
export type CreateTicket = z.input<typeof createTicketSchema>;

/**
 * Without defaults, a change of the status alone does not bring along a priority of "normal" or an
 * empty description. Channel and requester are not listed, and z.object drops unknown keys, so
 * they vanish from the result without an error.
 */
export const updateTicketSchema = z.object({
  subject: trimmed(1, 500).optional(),
  description: trimmed(0, 50_000).optional(),
  status: status.optional(),
  priority: priority.optional(),
  assigneeId: uuid().nullish(),
  contactId: uuid().nullish(),
  tags: tags(50).optional(),
  watcherIds: z.array(uuid()).max(100).optional(),
});
export type UpdateTicket = z.input<typeof updateTicketSchema>;

/**
 * `statuses` is plain text and, unlike `status`, not compared with the known values here. An
 * assigneeId must be a real id; tickets without an assignee have the queue "unassigned".
 */
export const ticketQuerySchema = z.object({
  q: trimmed(0, 200).optional(),
  status: status.optional(),
  statuses: text().optional(),
  priority: priority.optional(),
  assigneeId: uuid().optional(),
  queue: z.enum(TICKET_QUEUES).optional(),
  requesterEmail: z.email().max(320).optional(),
  tag: trimmed(0, 64).optional(),
  order: z.enum(TICKET_ORDERS).optional(),
  ...page(MOST_AT_ONCE),
});
export type TicketCriteria = z.output<typeof ticketQuerySchema>;

/**
 * A comment sent without the flag counts as a reply, so notes for the team must set isInternal
 * themselves.
 */
export const addCommentSchema = z.object({ body: trimmed(1, 50_000), isInternal: z.boolean().default(false) });
export type AddComment = z.input<typeof addCommentSchema>;

/**
 * An article starts as a draft unless the request publishes it.
 */
export const createKbArticleSchema = z.object({
  title: trimmed(1, 500),
  body: trimmed(0, 200_000).default(''),
  category: trimmed(0, 120).nullish(),
  published: z.boolean().default(false),
  tags: tags(30).default([]),
});
export type CreateKbArticle = z.input<typeof createKbArticleSchema>;

export const updateKbArticleSchema = partialOf(createKbArticleSchema);
export type UpdateKbArticle = z.input<typeof updateKbArticleSchema>;

export const kbQuerySchema = z.object({
  q: trimmed(0, 200).optional(),
  /** What older apps send in place of `q` for the articles on a ticket. */
  about: trimmed(0, 500).optional(),
  published: queryBoolean,
  category: trimmed(0, 120).optional(),
  ...page(MOST_AT_ONCE),
});
export type KbCriteria = z.output<typeof kbQuerySchema>;

/**
 * The body may be empty, so a macro can consist of changes to the ticket alone.
 */
export const createMacroSchema = z.object({
  name: trimmed(1, 120),
  body: trimmed(0, 20_000).default(''),
  setStatus: status.nullish(),
  setPriority: priority.nullish(),
  addTags: tags(20).default([]),
});
export type CreateMacro = z.input<typeof createMacroSchema>;

export const updateMacroSchema = partialOf(createMacroSchema);
export type UpdateMacro = z.input<typeof updateMacroSchema>;

export const applyMacroSchema = z.object({ macroId: text(1), asInternal: z.boolean().default(false) });
export type ApplyMacro = z.input<typeof applyMacroSchema>;

/**
 * A rule with just a name is enabled, listens to both events and has no conditions. The inner
 * fields have no defaults, so a missing `unassigned` stays distinct from false.
 */
export const createAutomationSchema = z.object({
  name: trimmed(1, 120),
  enabled: z.boolean().default(true),
  onEvent: z.enum(TRIAGE_EVENTS).default('both'),
  conditions: z
    .object({ status: status.optional(), priority: priority.optional(), unassigned: z.boolean().optional() })
    .default({}),
  actions: z
    .object({ setStatus: status.optional(), setPriority: priority.optional(), addTags: tags(20).optional() })
    .default({}),
});
export type CreateAutomation = z.input<typeof createAutomationSchema>;

export const updateAutomationSchema = partialOf(createAutomationSchema);
export type UpdateAutomation = z.input<typeof updateAutomationSchema>;

/**
 * The score is a whole number from 1 to 5, so 0, 4.5 and 6 are refused.
 */
export const submitCsatSchema = z.object({
  token: text(10, 200),
  score: z.int().min(1).max(5),
  comment: trimmed(0, 2000).nullish(),
});
export type SubmitSurvey = z.input<typeof submitCsatSchema>;
