import { nextMorning, now } from '../core/clock';
import { onDue } from '../core/jobs';
import type { Org } from '../core/store';
import { addDays, dayAt } from '../core/zone';
import { organizationOf } from './organization';

/** When a thing is looked at next, and the last day for which it was. */
type Round = { id: string; next: string; looked?: string };
const rounds = (org: Org) => org.records<Round>('morning-round');

/** After a week it is too late to make up for a day. */
const MOST_DAYS = 7;

/** Today, then the days before it on which the server slept. */
function daysSince(looked: string, today: string) {
  const days: string[] = [];
  for (let day = today; day > looked && days.length < MOST_DAYS; day = addDays(day, -1)) days.push(day);
  return days;
}

type Looked = {
  /** Whether the thing is still looked at. */
  isOn: (org: Org, id: string) => boolean;
  look: (org: Org, id: string, days: string[]) => void;
};

/** Before there were rounds, jobs named what they were about in these ways. */
type Due = { id?: string; ruleId?: string; flowId?: string; next?: string };

/** Looks at things once a day, early in the morning where the organisation is. */
export function everyMorning(job: string, { isOn, look }: Looked) {
  const keyOf = (id: string) => `${job} ${id}`;
  const todayIn = (org: Org) => dayAt(organizationOf(org).timezone, now().getTime());

  function arrange(org: Org, id: string, time: Date, looked?: string) {
    const next = time.toISOString();
    rounds(org).put({ id: keyOf(id), next, looked });
    org.schedule(job, time, { id, next });
  }

  onDue<Due>(job, (org, { ruleId = '', flowId = ruleId, id = flowId, next }) => {
    const round = rounds(org).find(keyOf(id));
    if (round && round.next !== next) return; // The round has begun anew since.
    if (!isOn(org, id)) return rounds(org).remove(keyOf(id));
    const today = todayIn(org);
    const { looked = addDays(today, -1) } = round ?? {};
    // Where the organisation has moved west, the day may be one that is over already: the next morning comes all the same.
    const days = daysSince(looked, today);
    arrange(org, id, nextMorning(organizationOf(org).timezone), days[0] ?? looked);
    if (days.length > 0) look(org, id, days);
  });

  return {
    /** Begins with a look at once. What is switched off and on has been looked at already on that day. */
    begin: (org: Org, id: string) => {
      const looked = rounds(org).find(keyOf(id))?.looked ?? '';
      arrange(org, id, now(), looked >= todayIn(org) ? looked : undefined);
    },
    isBegun: (org: Org, id: string) => rounds(org).find(keyOf(id)) !== undefined,
  };
}
