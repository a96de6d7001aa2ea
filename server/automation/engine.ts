import type { AutomationRun } from '@/shared';

import { isSwitchedOff } from '../core/access';
import { now } from '../core/clock';
import { onDue } from '../core/jobs';
import { Refusal, refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { isWebAddress } from '../core/webCalls';
import { deliverAtOnce } from '../core/webDeliveries';
import { findItem, type StoredItem } from '../projects/records';
import { getWorkItem, type ItemEvent, onItemEvent } from '../projects/workItems';
import { ACTIONS } from './actions';
import { meets, plain } from './conditions';
import { addressesOf, rules, type StoredRule } from './records';
import { logRun } from './runs';

/** Something that has happened to an item, after so many rules had acted on it. A daily pass is for one rule alone. */
type Happening = { event: ItemEvent | 'scheduled'; itemId: string; ruleId?: string; step: number };
type Outcome = Pick<AutomationRun, 'status' | 'message'>;

/** How many rules may set each other off, one after another. */
const MOST_STEPS = 5;

/** What has happened since somebody's change, while its consequences are worked out, and how far they have got. */
let chain: Happening[] | null = null;
let step = 0;

/** Lets the rules act on what has happened to an item, then on what they have changed. Each acts once at most. */
export function follow(org: Org, happening: Omit<Happening, 'step'>) {
  if (isSwitchedOff(org, 'automation')) return; // The module can be off while forms still create items.
  if (chain) return void chain.push({ ...happening, step: step + 1 });
  chain = [{ ...happening, step: 0 }];
  const acted = new Set<string>();
  try {
    for (const next of chain) {
      // The chain grows meanwhile.
      const item = findItem(org, next.itemId);
      const isMeant = (rule: Omit<StoredRule, 'actions'>) =>
        !acted.has(rule.id) && isFor(rule, next, item) && rule.conditions.every(meets(org, item));
      for (const { id } of rules(org)
        .where({ enabled: true }, { without: ['actions'] })
        .filter(isMeant)) {
        acted.add(id);
        step = next.step;
        run(org, rules(org).need(id, 'This rule no longer exists.'), next, item, acted.size);
      }
    }
  } finally {
    chain = null;
    step = 0;
  }
}

onItemEvent((org, event, itemId) => follow(org, { event, itemId }));

function isFor(
  { id, projectId, trigger }: Omit<StoredRule, 'actions'>,
  { event, ruleId }: Happening,
  item: StoredItem,
) {
  if (ruleId) return id === ruleId;
  const { toCategory } = trigger.config ?? {};
  return (
    trigger.type === event &&
    (!projectId || projectId === item.projectId) &&
    (!toCategory || plain(toCategory) === plain(item.statusCategory))
  );
}

type News = { urls: string[]; record: object; ownerId: string; noteId: string };

const callAll = (org: Org, { urls, ...call }: News) => {
  for (const url of urls) deliverAtOnce(org, { ...call, url });
};

/** How many calls one change sets off at once. Each takes the whole item along, so the others follow rule by rule. */
const MOST_CALLS = 10;
const CALL = 'call the addresses of a rule';
onDue<News>(CALL, (org, news) => {
  const named = addressesOf(rules(org).find(news.ownerId));
  callAll(org, { ...news, urls: news.urls.filter((url) => named.includes(url)) });
});

/** Does what a rule says. It is the first, second and so on that the same change has set off. */
function run(org: Org, rule: StoredRule, { event, step }: Happening, item: StoredItem, place: number) {
  const log = (outcome: Outcome, done?: string) =>
    logRun(org, { ruleId: rule.id, ruleName: rule.name, itemKey: item.key, eventType: event, done, ...outcome });
  if (step >= MOST_STEPS)
    return log({ status: 'skipped', message: `Left out: ${MOST_STEPS} rules had set each other off before it.` });

  const outcome = act(org, rule, item.id);
  const addresses = addressesOf(rule);
  // What is as it should be, such as the priority of late work, is so every morning.
  if (event === 'scheduled' && outcome.message === '' && addresses.length === 0) return;
  if (outcome.status === 'failed' || addresses.length === 0) return log(outcome);

  const { message } = outcome;
  const waiting = log({ status: 'skipped', message: `${message} The webhook has not answered yet.`.trim() }, message);
  const record = { event, rule: rule.name, item: getWorkItem(org, item.id) };
  const news = { urls: addresses, record, ownerId: rule.id, noteId: waiting.id };
  if (place * addresses.length > MOST_CALLS) org.schedule(CALL, now(), news);
  else callAll(org, news);
}

/** Does what a rule says, up to the first thing that fails, and says what has changed by it. Webhooks hear of it when all else has worked. */
function act(org: Org, rule: StoredRule, itemId: string): Outcome {
  const done: string[] = [];
  try {
    for (const { type, config = {} } of rule.actions)
      if (type !== 'webhook') done.push(ACTIONS[type]({ org, item: findItem(org, itemId), config, rule }));
      else if (!isWebAddress(config.url)) refuse(400, 'The webhook has no address that can be called.');
    return { status: 'success', message: done.filter(Boolean).join(' ') };
  } catch (failure) {
    if (!(failure instanceof Refusal)) console.error(failure);
    const reason =
      failure instanceof Refusal ? (failure.details.issues?.[0] ?? failure).message : 'The server made a mistake.';
    return { status: 'failed', message: [...done, reason].join(' ') };
  }
}
