import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  type createDealSchema,
  type Deal,
  memberName,
  type PipelineStage,
  type SessionUser,
  type updateDealSchema,
} from '@/shared';
import { holds } from '@/shared/basics/holds';

import { organizationOf } from '../admin/organization';
import { needModule } from '../core/access';
import { now } from '../core/clock';
import { extend } from '../core/extend';
import { checkSeen, onNewest } from '../core/newest';
import { needPerson, personName } from '../core/people';
import { registerTexts } from '../core/records';
import { refuse } from '../core/refusals';
import { remember } from '../core/remember';
import type { Org } from '../core/store';
import { Written } from '../core/written';
import { dayAt } from '../core/zone';
import { contactFinder, currentPerson, findContactOf, openBook, type Person } from './book';
import { firstStage, getPipeline } from './pipeline';

/** A stored deal lacks what follows from its stage, so that it says the same as the board. */
type StoredDeal = Omit<Deal, 'stageLabel' | 'probability' | 'outcome'> &
  Person & {
    /** The day that a won deal has got because nobody had named one. */
    dayWon?: string | null;
  };

const deals = (org: Org) => org.records<StoredDeal>('deal');
registerTexts<StoredDeal>('deal', ({ title, accountName }) => [title, accountName].join(' '));

const stored = (org: Org, id: string) => deals(org).need(id, 'This deal no longer exists.');

/** How a deal names people and its stage: as they are called now. */
const namesIn = (org: Org) => ({
  pipeline: getPipeline(org),
  contactOf: findContactOf(org),
  ownerOf: (id: string) => personName(org, id),
});

function viewDeal(org: Org, deal: StoredDeal, { pipeline, contactOf, ownerOf } = namesIn(org)) {
  const stage = pipeline.stages.find(({ key }) => key === deal.stageKey);
  const { contactId, contactName, contactEmail } = currentPerson(deal, contactOf);
  return extend(deal, {
    contactId,
    contactName,
    contactEmail,
    stageLabel: stage?.label ?? deal.stageKey,
    probability: stage?.probability ?? 0,
    outcome: stage?.outcome ?? ('open' as const),
    ownerName: ownerOf(deal.ownerId) ?? deal.ownerName,
  });
}

/** Views many deals. Whom they name is looked up once. */
function viewer(org: Org) {
  const names = namesIn(org);
  const ownerOf = remember(names.ownerOf);
  const contactsOf = contactFinder(org);
  return (found: StoredDeal[]) => {
    const known = { ...names, ownerOf, contactOf: contactsOf(found) };
    return found.map((deal) => viewDeal(org, deal, known));
  };
}

const latest = { by: 'createdAt', descending: true } as const;

/** Every deal, or those in which a text stands, the latest first. */
function writeDeals(org: Org, q = '') {
  const viewAll = viewer(org);
  const isFound = ({ title, accountName, contactName, contactEmail }: Deal) =>
    [title, accountName, contactName, contactEmail].some((text) => holds(text ?? '', q));
  return deals(org).written({}, latest, (some) => (q ? viewAll(some).filter(isFound) : viewAll(some))).items;
}

export const listDeals = (org: Org, q?: string) => new Written('[', writeDeals(org, q), ']');

export const getBoard = (org: Org) =>
  new Written(`{"pipeline":${JSON.stringify(getPipeline(org))},"deals":[`, writeDeals(org), ']}');

/** Known deals, to tell whether one of them comes again. */
export const knownDeals = (org: Org) =>
  deals(org).where({}, { without: ['createdAt', 'lostReason', 'ownerId', 'ownerName', 'updatedAt'] });

/** Fields of a deal that lists of people do without. */
const OF_THE_DEAL = [
  'createdAt',
  'expectedClose',
  'id',
  'lostReason',
  'ownerId',
  'ownerName',
  'stageKey',
  'title',
  'updatedAt',
] as const;

/** The people whom the open deals are about, the latest first. */
export function openDeals(org: Org) {
  const open = getPipeline(org).stages.filter(({ outcome }) => outcome === 'open');
  const among = { stageKey: open.map(({ key }) => key) };
  return deals(org).where({}, { ...latest, among, without: OF_THE_DEAL });
}

/** The companies that deals name, that of the latest first. */
export const accountNames = (org: Org) =>
  deals(org)
    .where({}, { ...latest, without: OF_THE_DEAL })
    .map(({ accountName }) => accountName);

/** The deals that are to close in a month such as 2027-03. */
export const dealsClosingIn = (org: Org, month: string) =>
  viewer(org)(deals(org).where({}, { by: 'expectedClose', from: month, below: `${month}~`, descending: true }));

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
  return viewDeal(org, deal);
}

/** A deal that is won without a day has been won today. Without one it would count in no month. */
const dayWon = (org: Org, { outcome }: PipelineStage) =>
  outcome === 'won' ? dayAt(organizationOf(org).timezone, now().getTime()) : null;

/** Takes in a deal as somebody enters it. Nobody knows when those of a table were won. */
export function enterDeal(org: Org, user: SessionUser, input: output<typeof createDealSchema>) {
  const stage = getPipeline(org).stages.find(({ key }) => key === input.stageKey);
  return createDeal(org, user, { ...input, expectedClose: input.expectedClose || (stage && dayWon(org, stage)) });
}

export function updateDeal(org: Org, id: string, input: output<typeof updateDealSchema>): Deal {
  const before = stored(org, id);
  const changes = onNewest(before, input);
  const { stageKey = before.stageKey } = changes;
  const stage =
    getPipeline(org).stages.find(({ key }) => key === stageKey) ??
    refuse(404, 'This stage is no longer on the pipeline.');
  const owner = changes.ownerId ? needPerson(org, changes.ownerId) : undefined;
  if (owner) needModule(org, owner, 'crm');
  const ownerName = owner ? memberName(owner) : before.ownerName;
  const deal = { ...before, ...changes, ownerName, updatedAt: now().toISOString() };
  if (stageKey !== before.stageKey) {
    // Whoever has marked the wrong deal as won gets it back as it was.
    if (deal.dayWon && deal.expectedClose === deal.dayWon) deal.expectedClose = null;
    deal.dayWon = deal.expectedClose ? null : dayWon(org, stage);
    deal.expectedClose ||= deal.dayWon;
  }
  return viewDeal(org, deals(org).put({ ...deal, lostReason: stage.outcome === 'lost' ? deal.lostReason : null }));
}

/** The open deals of somebody who leaves go to a colleague. What is won or lost stays under their name. */
export function handOverDeals(org: Org, ownerId: string, heir: SessionUser) {
  const open = new Set(getPipeline(org).stages.flatMap(({ key, outcome }) => (outcome === 'open' ? key : [])));
  for (const deal of deals(org).where({ ownerId }))
    if (open.has(deal.stageKey)) deals(org).put({ ...deal, ownerId: heir.id, ownerName: memberName(heir) });
}

/** Notes that somebody has worked on a deal, so it is not stalled. */
export const touchDeal = (org: Org, id: string) =>
  void deals(org).put({ ...stored(org, id), updatedAt: now().toISOString() });

export function removeDeal(org: Org, id: string, step: object) {
  const { title, accountName, contactName, contactEmail, ownerName, ...deal } = viewDeal(org, stored(org, id));
  const { amountCents, currency, expectedClose, stageLabel, lostReason } = deal;
  const sale = { amountCents, currency, expectedClose, stageLabel, lostReason };
  checkSeen({ title, accountName, contactName, contactEmail, ownerName, ...sale }, step);
  deals(org).remove(id);
}
