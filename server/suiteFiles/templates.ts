/*
 * Offers the templates that a new file of one kind can start from: the built-in starters and those
 * the organisation keeps as records. Lists carry only descriptive fields, while the content stays
 * apart until a new file takes it over.
 */
import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { FileTemplate } from '@/shared';

import type { Org } from '../core/store';
import { keepBody, readBody } from './files';
import { bodyIn, type Kind } from './kinds';
import { STARTERS } from './starters';

/** A template that the organisation has made for itself. */
type StoredTemplate = FileTemplate & { bodyId: string };

const templates = (org: Org, { area }: Kind) => org.records<StoredTemplate>(`${area}-template`);

/**
 * Picks the fields by name, so that the bodyId of a stored template stays out of the answer.
 */
const viewTemplate = ({ id, title, description, category }: FileTemplate): FileTemplate => ({
  id,
  title,
  description,
  category,
});

/**
 * A starter has its title as its id, and templateBody relies on that to find it again.
 */
export const listTemplates = (org: Org, kind: Kind): FileTemplate[] => [
  ...STARTERS[kind.area].map((starter) => viewTemplate({ ...starter, id: starter.title })),
  ...templates(org, kind).all().map(viewTemplate),
];

export function createTemplate(org: Org, kind: Kind, input: output<Kind['rules']['template']>) {
  const { title, description = null, category } = input;
  // The body is kept first because the record needs its id.
  const bodyId = keepBody(org, bodyIn(kind, input) ?? kind.empty(title));
  return viewTemplate(templates(org, kind).put({ id: randomUUID(), title, description, category, bodyId }));
}

/** The content that a new file takes over. */
export function templateBody(org: Org, kind: Kind, id: string) {
  const starter = STARTERS[kind.area].find(({ title }) => title === id);
  return starter ? starter.make() : readBody(org, templates(org, kind).need(id, 'This template no longer exists.'));
}
