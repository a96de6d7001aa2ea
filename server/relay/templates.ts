/*
 * Stores message templates, each with its earlier contents, the newest first. A restore, or a save
 * that changes the content, puts what it replaces at the front of that list, so the two work on
 * the same history. Restoring and deleting run checkSeen on the present state before they write.
 */
import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { RelayTemplate, saveRelayTemplateSchema } from '@/shared';
import { htmlToText } from '@/shared/messageText';

import { checkSeen, onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { checkSender } from '../sending/senders';

type Stored = RelayTemplate & Required<Pick<RelayTemplate, 'versions'>>;

const templates = (org: Org) => org.records<Stored>('relay-template');

const MOST_VERSIONS = 20;

export const listTemplates = (org: Org): RelayTemplate[] => templates(org).where({}, { descending: true });

export const findTemplate = (org: Org, id: string) => templates(org).need(id, 'This template no longer exists.');

const contentOf = ({ subject, html, text }: RelayTemplate) => ({ subject, html, text });

/** Refuses the sender of marketing mail, by which people know it. */
export function checkLocalPart(org: Org, localPart: string) {
  if (localPart === 'news') refuse(400, 'The local part news is reserved for Campaigns.');
  checkSender(org, localPart);
}

export function saveTemplate(org: Org, input: output<typeof saveRelayTemplateSchema>): RelayTemplate {
  const before = input.id ? findTemplate(org, input.id) : undefined;
  // On an edit the stored text is held back, because it follows from the HTML. A new template has
  // nothing to compare with, so newest is empty.
  const { text, ...newest } = before ?? { text: input.text };
  const changes = onNewest(newest, input);
  checkLocalPart(org, changes.fromLocal);
  if (!before) return templates(org).put({ ...changes, id: randomUUID(), versions: [] });
  const after = { ...before, ...changes, text };
  // The plain text is made of the final message, which two people may have written.
  if (after.html !== before.html) after.text = htmlToText(after.html);
  // Only subject, HTML and text count, so a change of the sender alone adds no version.
  const isChanged = JSON.stringify(contentOf(before)) !== JSON.stringify(contentOf(after));
  // With 20 versions kept, a change puts the earlier content in front and drops the oldest.
  const versions = isChanged ? [contentOf(before), ...before.versions].slice(0, MOST_VERSIONS) : before.versions;
  return templates(org).put({ ...after, versions });
}

/** Swaps an earlier version with the present one, so that the same step again undoes it. */
export function restoreTemplate(org: Org, id: string, step: { index: number }): RelayTemplate {
  const template = findTemplate(org, id);
  checkSeen(contentOf(template), step);
  const version = template.versions[step.index] ?? refuse(404, 'This version no longer exists.');
  const others = template.versions.filter((one) => one !== version);
  // With C present and versions B, A, index 0 gives B present and C, A kept; index 0 again brings
  // C back.
  return templates(org).put({ ...template, ...version, versions: [contentOf(template), ...others] });
}

export function deleteTemplate(org: Org, id: string, step: object) {
  // The versions are left out of what is compared with the step.
  const { versions: _, ...template } = findTemplate(org, id);
  checkSeen(template, step);
  templates(org).remove(id);
}
