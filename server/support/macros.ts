/*
 * Keeps an organisation's macros and applies them to tickets. Applying one first checks that the
 * person has seen the latest answers, notes and macro text, then posts the reply and last updates
 * the ticket, so a refusal on the way leaves the later steps undone.
 */
import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { applyMacroSchema, createMacroSchema, SessionUser, SupportMacro, updateMacroSchema } from '@/shared';

import { checkSeen, onNewest } from '../core/newest';
import type { Org } from '../core/store';
import { addComment, checkAnswers } from './comments';
import { findTicket, updateTicket } from './tickets';
import { withTags } from './triage';

const macros = (org: Org) => org.records<SupportMacro>('macro');

const stored = (org: Org, id: string) => macros(org).need(id, 'This macro no longer exists.');

export const listMacros = (org: Org) => macros(org).all();

/**
 * Null for a status or priority means that applying the macro leaves that field of the ticket as
 * it is.
 */
export const createMacro = (
  org: Org,
  { setStatus = null, setPriority = null, ...about }: output<typeof createMacroSchema>,
) => macros(org).put({ ...about, setStatus, setPriority, id: randomUUID() });

export function updateMacro(org: Org, id: string, changes: output<typeof updateMacroSchema>) {
  const before = stored(org, id);
  return macros(org).put({ ...before, ...onNewest(before, changes) });
}

export function deleteMacro(org: Org, id: string, step: object) {
  checkSeen(stored(org, id), step);
  macros(org).remove(id);
}

/** Posts a saved reply on a ticket, then changes what else the macro says. */
export function applyMacro(org: Org, user: SessionUser, ticketId: string, step: output<typeof applyMacroSchema>) {
  // Checked here with the whole step, since addComment below is given only the body and
  // isInternal, and is not called when the body is empty.
  checkAnswers(org, user, ticketId, step);
  const { macroId, asInternal } = step;
  const { body, setStatus, setPriority, addTags } = stored(org, macroId);
  checkSeen({ body, setStatus, setPriority, addTags }, step, 'This macro says something else by now. Read it again.');
  if (body) addComment(org, user, ticketId, { body, isInternal: asInternal });
  const { tags } = findTicket(org, ticketId);
  // Comes after the comment, because a public reply turns a new ticket to open, and a status set
  // by the macro has to win over that.
  updateTicket(org, ticketId, {
    ...(setStatus && { status: setStatus }),
    ...(setPriority && { priority: setPriority }),
    tags: withTags(tags, addTags),
  });
}
