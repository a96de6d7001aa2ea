import { isDate } from '@/shared/basics/days';

import type { Org } from '../core/store';
import { consents, type Subscriber } from './people';

/** A date in a profile: once, like 2027-03-31, or every year, without the year. */
const IS_DATE = /^(\d{4}-)?\d{2}-\d{2}$/;

/** The dates that are reached on a day. The 29th of February comes on the 28th in years that lack it. */
function reachedOn(day: string) {
  const leapDay = `${day.slice(0, 4)}-02-29`;
  return day.endsWith('-02-28') && !isDate(leapDay) ? [day, leapDay] : [day];
}

/** Whether a date was over when somebody came, such as their day of birth. It comes every year. */
const isAnniversary = (org: Org, { id: subscriberId }: Subscriber, date: string) =>
  date < (consents(org).where({ subscriberId }, { limit: 1 })[0]?.at ?? '');

/** Whether one of these days is the date that stands in a field of somebody's profile. */
export function hasDate(org: Org, person: Subscriber, field: string, days: string[]) {
  const name = field.trim().toLowerCase();
  const date =
    Object.entries(person.fields)
      .find(([key]) => key.toLowerCase() === name)?.[1]
      .trim() ?? '';
  if (!IS_DATE.test(date)) return false;
  const comes = (end: string) => days.flatMap(reachedOn).some((day) => day.endsWith(end));
  return comes(date) || (comes(date.slice(-5)) && isAnniversary(org, person, date));
}
