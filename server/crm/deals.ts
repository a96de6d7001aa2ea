import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  type createDealSchema,
  type Deal,
  memberName,
  type Pipeline,
  type PipelineBoard,
  type SessionUser,
  type updateDealSchema,
} from '@/shared';

import { needModule } from '../core/access';
import { now } from '../core/clock';
import { onNewest } from '../core/newest';
import { needPerson, personName } from '../core/people';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { currentPerson, openBook, type Person } from './book';
import { firstStage, getPipeline } from './pipeline';

/** What follows from the stage is looked up there, so that a deal says the same as the board. */
type StoredDeal = Omit<Deal, 'stageLabel' | 'probability' | 'outcome'> & Person;

const deals = (org: Org) => org.records<StoredDeal>('deal');

const stored = (org: Org, id: string) => deals(org).need(id, 'This deal no longer exists.');

function view(org: Org, deal: StoredDeal, { stages }: Pipeline) {
  const stage = stages.find(({ key }) => key === deal.stageKey);
  return {
    ...deal,
    ...currentPerson(org, deal),
    stageLabel: stage?.label ?? deal.stageKey,
    probability: stage?.probability ?? 0,
    outcome: stage?.outcome ?? ('open' as const),
    ownerName: personName(org, deal.ownerId) ?? deal.ownerName,
  };
}

function viewAll(org: Org, found: StoredDeal[]) {
  const pipeline = getPipeline(org);
  return found.map((deal) => view(org, deal, pipeline));
}

/** Every deal, the latest first. */
export function listDeals(org: Org, q = '') {
  const words = q.toLowerCase();
  return viewAll(org, deals(org).where({}, { by: 'createdAt', descending: true })).filter(
    ({ title, accountName, contactName, contactEmail }) =>
      [title, accountName, contactName, contactEmail].join('\n').toLowerCase().includes(words),
  );
}

/** Those that are to close in a month such as 2027-03. */
export const dealsClosingIn = (org: Org, month: string) =>
  viewAll(org, deals(org).where({}, { by: 'expectedClose', from: month, below: `${month}~`, descending: true }));

export const getBoard = (org: Org): PipelineBoard => ({ pipeline: getPipeline(org), deals: listDeals(org) });

/** Puts a deal on the pipeline, and its person into Contacts. */
export function createDeal(
  org: Org,
  user: SessionUser,
  input: output<typeof createDealSchema>,
  book = openBook(org, user),
) {
  const { pipelineId, stageKey, ownerId = user.id, ...about } = input;
  const pipeline = getPipeline(org);
  const stage = pipeline.stages.find(({ key }) => key === stageKey) ?? firstStage(pipeline);
  const owner = needPerson(org, ownerId);
  if (ownerId !== user.id) needModule(org, owner, 'crm');
  const contact = book.keep(about, about.accountName);
  if (about.contactId && !contact) refuse(404, 'This contact no longer exists.');
  const createdAt = now().toISOString();
  const deal = deals(org).put({
    ...about,
    id: randomUUID(),
    stageKey: stage.key,
    contactId: contact?.id,
    ownerId,
    ownerName: memberName(owner),
    createdAt,
    updatedAt: createdAt,
  });
  return view(org, deal, pipeline);
}

export function updateDeal(org: Org, id: string, input: output<typeof updateDealSchema>): Deal {
  const pipeline = getPipeline(org);
  const before = stored(org, id);
  const changes = onNewest(before, input);
  const isStage = pipeline.stages.some(({ key }) => key === (changes.stageKey ?? before.stageKey));
  if (!isStage) refuse(404, 'This stage is no longer on the pipeline.');
  const owner = changes.ownerId ? needPerson(org, changes.ownerId) : undefined;
  if (owner) needModule(org, owner, 'crm');
  const ownerName = owner ? memberName(owner) : before.ownerName;
  const deal = { ...before, ...changes, ownerName, updatedAt: now().toISOString() };
  const isLost = view(org, deal, pipeline).outcome === 'lost';
  return view(org, deals(org).put({ ...deal, lostReason: isLost ? deal.lostReason : null }), pipeline);
}

/** Somebody has worked on a deal: it is not stalled. */
export const touchDeal = (org: Org, id: string) =>
  void deals(org).put({ ...stored(org, id), updatedAt: now().toISOString() });

export const removeDeal = (org: Org, id: string) => deals(org).remove(stored(org, id).id);
