import { addUser } from '../../server/auth/accounts';
import { createPage } from '../../server/bookings/bookingPages';
import { createService } from '../../server/bookings/services';
import { createCalendarEvent } from '../../server/calendar/events';
import { accept } from '../../server/core/rules';
import { startServer } from '../../server/testing/server';
import { bookingPageInputSchema, bookingServiceInputSchema, createEventSchema } from '../../src/shared';
import { quantile } from './browser';
import type { Figure } from './figures';

const [PEOPLE, DAYS, HOUR] = [20, 31, 3_600_000];

/** The free times of a month that a guest sees, where many people serve who have much to do. */
export async function freeTimes(): Promise<Figure[]> {
  const server = await startServer();
  const { store, org } = server;
  const tomorrow = new Date().setUTCHours(24, 0, 0, 0);
  const people = store.transaction(() =>
    Array.from({ length: PEOPLE }, (_, number) =>
      addUser(store, org, { email: `busy${number}@wickford.test`, roles: ['member'] }, 'a password'),
    ),
  );
  store.transaction(() => {
    for (const person of people)
      for (let day = 0; day < DAYS; day++)
        for (const hour of [8, 10, 11, 13, 15, 16]) {
          const [startAt, endAt] = [hour, hour + 1].map((at) =>
            new Date(tomorrow + (24 * day + at) * HOUR).toISOString(),
          );
          createCalendarEvent(org, person, accept(createEventSchema, { title: 'Meeting', startAt, endAt }));
        }
  });

  const staffIds = people.map(({ id }) => id);
  const about = { name: 'Fitting', durationMin: 30, locationKind: 'showroom', staffIds };
  const { slug, serviceId } = store.transaction(() => {
    const { id } = createService(org, people[0] as (typeof people)[number], accept(bookingServiceInputSchema, about));
    const page = { name: 'Fittings', status: 'live', serviceIds: [id] };
    return { ...createPage(store, org, accept(bookingPageInputSchema, page)), serviceId: id };
  });
  const [from, to] = [0, DAYS].map((day) => new Date(tomorrow + 24 * day * HOUR).toISOString().slice(0, 10));
  const url = `/api/v1/bookings/public/${org.id}/${slug}/slots?serviceId=${serviceId}&from=${from}&to=${to}`;
  const asked: number[] = [];
  for (let time = 0; time < 9; time++) {
    const since = performance.now();
    const answer = await server.app.inject(url);
    if (answer.json().length === 0) throw new Error('There are no free times.');
    asked.push(performance.now() - since);
  }
  await server.stop();
  return [{ what: 'A month of free times of 20 busy people', unit: 'ms', value: quantile(asked), most: 100 }];
}
