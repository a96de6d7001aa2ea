/*
 * Drives Bookings through a running test server, as staff, colleagues and guests, and checks what
 * follows in the calendar, Meet, leads and mail. The tests share one server, one signed-in host
 * and the server's data, so appointments, letters and changed settings carry over and the order of
 * the tests counts. offer gives a test a service and a page of its own, with slots and book bound
 * to them; appointmentsOf and lettersTo then read what a booking has left behind. Both look up
 * guests by name or address, so a new test needs guests that no other test counts.
 */
import { expect, test } from 'vitest';

import { DAY, HOUR } from '@/shared/basics/durations';
import type { BookingBook, BookingServiceInput } from '@/shared/requests';

import { passTime } from '../core/clock';
import { doDueJobs } from '../core/jobs';
import { addDays, weekdayOf } from '../core/zone';
import type { OutgoingMail } from '../outbox/outbox';
import { loseOneAnswer, refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';

const server = await testServer();
const nora = await signIn(server);
const { id: noraId, orgId } = await nora.me();
const staff = await nora.bookingsStaff();
const idOf = (name: string) => staff.find((person) => person.name.startsWith(name))?.userId ?? '';
const [jun, maya] = [idOf('Jun'), idOf('Maya')];

const today = new Date().toISOString().slice(0, 10);
/** A Wednesday that nobody has plans for. */
const day =
  Array.from({ length: 7 }, (_, index) => addDays(today, 29 + index)).find((one) => weekdayOf(one) === 3) ?? '';

/** A page with one service of its own, for people whose whole day is free. */
async function offer(about: Partial<BookingServiceInput> = {}) {
  const service = await nora.bookingsCreateService({
    name: 'Fitting',
    durationMin: 60,
    locationKind: 'showroom',
    staffIds: [jun],
    ...about,
  });
  const page = await nora.bookingsCreatePage({ name: 'Fittings', status: 'live', serviceIds: [service.id] });
  // With one argument both ends are the same day; with none it is the shared Wednesday.
  const slots = (from = day, to = from) => nora.bookingsSlots(orgId, page.slug, service.id, from, to);
  const book = (startAt: string, guest = 'ida', more: Partial<BookingBook> = {}) =>
    nora.bookingsPublicBook(orgId, page.slug, {
      serviceId: service.id,
      startAt,
      guestName: guest,
      guestEmail: `${guest}@harbour.test`,
      ...more,
    });
  return { service, page, slots, book };
}

/**
 * Covers only the 24 hours of the shared Wednesday in UTC, so an appointment on another day is not
 * found here.
 */
const appointmentsOf = async (guest: string) =>
  (await nora.bookingsWeek(`${day}T00:00:00Z`, `${addDays(day, 1)}T00:00:00Z`)).appointments.filter(
    ({ guestName }) => guestName === guest,
  );
/**
 * Reads the outgoing records straight from the store, letters of earlier tests included.
 */
const lettersTo = (email: string) =>
  server.org
    .records<OutgoingMail>('outgoing')
    .all()
    .filter(({ to }) => to.includes(email));

test('two guests who want the same time at once: one gets it, and it stands in the right calendar', async () => {
  const { slots, book } = await offer({
    questions: [{ key: 'q1', label: 'Which lamp?', required: true, kind: 'text' }],
  });
  const [slot] = await slots();
  const startAt = slot?.startAt ?? '';
  expect(slot).toMatchObject({ staffId: jun, staffName: 'Jun Takeda' });
  // Three refusals in a row: a required answer is missing, a field that is taken as the sign of a
  // machine is filled in, and the name holds a web address. None of them uses up the time, as the
  // same slot is still booked below.
  expect(await refusal(book(startAt, 'ida'))).toBe('Please answer “Which lamp?”.');
  expect(await refusal(book(startAt, 'ida', { companyWebsite: 'x' }))).toContain('machine');
  expect(await refusal(book(startAt, 'ida', { guestName: 'Win at prize.test' }))).toContain('without a web address');

  const intake = [{ key: 'q1', value: 'Harbour' }];
  // Both requests are sent before either is answered. refusal turns a success into 'accepted', so
  // the list shows who got the slot: ida, whose request went first, and not owen.
  const answers = await Promise.all(['ida', 'owen'].map((guest) => refusal(book(startAt, guest, { intake }))));
  expect(answers).toEqual(['accepted', 'This time is no longer free. Please choose another one.']);
  expect((await slots()).map((one) => one.startAt)).not.toContain(startAt);
  expect(await appointmentsOf('ida')).toMatchObject([{ staffId: jun, startAt, intake: [{ value: 'Harbour' }] }]);

  // A range that starts and ends at startAt is enough to find an event that begins at that moment.
  const { events } = await nora.listCalendarEvents({ from: startAt, to: startAt, userId: jun });
  expect(events).toMatchObject([{ title: 'Fitting: ida', startAt, description: 'Which lamp? Harbour' }]);
  const elias = await signIn(server, 'elias@wickford.test'); // He does not have Bookings.
  expect((await elias.listCalendarEvents({ from: startAt, to: startAt, userId: jun })).events).toMatchObject([
    { title: 'Busy', description: null, attendees: [] },
  ]);
  expect(lettersTo('ida@harbour.test')).toMatchObject([{ subject: 'Booked: Fitting' }]);
  expect((await nora.crmLeads()).filter(({ contactEmail }) => contactEmail === 'ida@harbour.test')).toHaveLength(1);
});

test('what is in the calendar is not offered, and a whole day off is off', async () => {
  const { slots } = await offer({ staffIds: [noraId] });
  const free = await slots();
  const { startAt = '' } = free[2] ?? {};
  const endAt = new Date(Date.parse(startAt) + HOUR).toISOString();
  const { id } = await nora.createCalendarEvent({ title: 'Lunch', startAt, endAt });
  // Starts are offered every half hour for a service of 60 minutes, so an hour's lunch at the
  // third slot takes three of them away: lunch at 10:00 would cost 09:30, 10:00 and 10:30.
  expect((await slots()).length).toBe(free.length - 3);
  await nora.updateCalendarEvent(id, { startAt: `${day}T00:00:00Z`, endAt: `${day}T23:59:59Z`, allDay: true });
  expect(await slots()).toEqual([]);

  const hours = await nora.bookingsAvailability(noraId);
  // With respectCalendar off, diariesOf passes on no calendar events, so even the event that takes
  // the whole day costs no slot. The setting stays this way for Nora in the tests that follow,
  // where her hours and appointments decide.
  await nora.bookingsSaveAvailability({ ...hours, respectCalendar: false });
  expect(await slots()).toHaveLength(free.length);
  await nora.deleteCalendarEvent(id);
});

test('people take turns, or come together, as the page or its service says', async () => {
  const both = { staffIds: [jun, maya] };
  // Narrows the day to the start at 14:00 UTC, so that each case shows who is offered for one and
  // the same time.
  const times = async (about: Partial<BookingServiceInput>) => {
    const { slots } = await offer({ ...both, ...about });
    return (await slots()).filter(({ startAt }) => startAt.includes('T14:00'));
  };
  expect((await times({})).map(({ staffName }) => staffName)).toEqual(['Jun Takeda', 'Maya Ferreira']);
  const { slots, book } = await offer();
  // Jun gets one more appointment that day, and the round robin then offers 14:00 with Maya alone.
  // A collective slot needs both people and comes as one entry with both names.
  await book((await slots())[0]?.startAt ?? '');
  expect((await times({ assignment: 'round_robin' })).map(({ staffName }) => staffName)).toEqual(['Maya Ferreira']);
  expect(await times({ assignment: 'collective' })).toMatchObject([{ staffName: 'Jun Takeda, Maya Ferreira' }]);
});

test('an appointment and its event stay together, and the guest hears of a change', async () => {
  const { slots, book } = await offer({ staffIds: [noraId] });
  // The first and the fifth start are two hours apart, so the appointment can move without
  // touching its old hour.
  const [first, , , , fifth] = (await slots()).map(({ startAt }) => startAt) as [
    string,
    string,
    string,
    string,
    string,
  ];
  // The lead is written with a capital G while the booking uses grace@, so the count of one at the
  // end shows that addresses are matched whatever their case.
  await nora.crmCreateLead({ contactName: 'Grace', contactEmail: 'Grace@harbour.test' });
  await book(first, 'grace', { timezone: 'Asia/Tokyo' });
  const { events } = await nora.listCalendarEvents({ from: first, to: first });
  const { id: eventId = '' } = events.find(({ title }) => title.endsWith('grace')) ?? {};
  const endAt = new Date(Date.parse(fifth) + HOUR).toISOString();
  // The host moves the event in a time zone of their own choice, yet the letters must go on
  // showing times in the zone that grace booked in.
  await nora.updateCalendarEvent(eventId, { startAt: fifth, endAt, timezone: 'Europe/London' });
  const [moved] = await appointmentsOf('grace');
  expect(moved?.startAt).toBe(fifth);

  const hours = await nora.bookingsAvailability(noraId);
  const off = { date: day, kind: 'off' as const, start: null, end: null, reason: '' };
  // A day off does not cancel what is already booked; the hint of the week names the clash
  // instead. The old hours are saved back right after, since the free times of this day are read
  // again at the end.
  await nora.bookingsSaveAvailability({ ...hours, overrides: [off] });
  const { hint } = await nora.bookingsWeek(`${day}T00:00:00Z`, `${addDays(day, 1)}T00:00:00Z`);
  expect(hint).toContain('Nora Wickford has a day off when grace comes: Wednesday');
  await nora.bookingsSaveAvailability(hours);

  await nora.bookingsPatchAppointment(moved?.id ?? '', { status: 'cancelled' });
  expect(await refusal(nora.getCalendarEvent(eventId))).toBe('This event no longer exists.');
  // Cancelled is final: the appointment cannot become completed afterwards.
  expect(await refusal(nora.bookingsPatchAppointment(moved?.id ?? '', { status: 'completed' }))).toContain('cancelled');
  expect(lettersTo('grace@harbour.test').map(({ subject }) => subject.split(':')[0])).toEqual([
    'Booked',
    'Changed',
    'Cancelled',
  ]);
  for (const { body } of lettersTo('grace@harbour.test')) expect(body).toContain('· Asia/Tokyo');
  expect((await nora.crmLeads()).filter(({ contactEmail }) => /^grace@/i.test(contactEmail ?? ''))).toHaveLength(1);
  // The cancelled hour is offered to other guests again.
  expect((await slots()).map(({ startAt }) => startAt)).toContain(fifth);
});

test('a service that takes place in Meet brings a call, and guests learn beforehand whether they can join', async () => {
  const { slots, book } = await offer({ staffIds: [noraId], locationKind: 'meet' });
  const [{ startAt } = { startAt: '' }] = await slots(addDays(day, 2));
  await book(startAt, 'piotr');
  const { events } = await nora.listCalendarEvents({ from: startAt, to: startAt });
  const { id = '', meetingLink } = events.find(({ title }) => title.endsWith('piotr')) ?? {};
  // The link of the event has to stand in the confirmation, together with the warning, so that the
  // guest knows about the account before the call and not only at its door.
  expect(lettersTo('piotr@harbour.test')[0]?.body).toContain(
    `Meet: ${meetingLink}\nThe call is open to people with an account at Wickford.`,
  );
  // The room is tied to the event by calendarEventId and takes its title and time from the
  // booking.
  expect((await nora.listMeetRooms('upcoming')).find(({ calendarEventId }) => calendarEventId === id)).toMatchObject({
    title: 'Fitting: piotr',
    scheduledStartAt: startAt,
  });
  // Fetched without signing in, so this is what somebody from outside sees.
  const door = await (await fetch(meetingLink ?? '')).text();
  expect(door).toContain('Only people with an account at Wickford can join.');
  expect(door).toContain('mailto:owner@wickford.test');
});

test('a colleague who has booked reads no notes of their host in the calendar, and not as the name of the call', async () => {
  const { slots, book } = await offer({ staffIds: [noraId], locationKind: 'meet' });
  const [{ startAt } = { startAt: '' }] = await slots();
  // Booked with a colleague's address, so the guest can open the very event that the host writes
  // in.
  await book(startAt, 'jun', { guestEmail: 'jun@wickford.test' });
  const { events } = await nora.listCalendarEvents({ from: startAt, to: startAt });
  const { id = '' } = events.find(({ title }) => title.endsWith('jun')) ?? {};
  await nora.updateCalendarEvent(id, { title: 'Jun haggles', description: 'Never give discounts.' });
  const guest = await signIn(server, 'jun@wickford.test');
  // The guest goes on reading the title of the booking and no description, whether he opens the
  // event, answers it or lists his calls. Nora still reads what she wrote.
  const asGuest = { title: 'Fitting: jun', description: null };
  expect(await guest.getCalendarEvent(id)).toMatchObject(asGuest);
  expect(await guest.rsvpCalendarEvent(id, { status: 'accepted' })).toMatchObject(asGuest);
  expect((await guest.listMeetRooms()).map(({ title }) => title)).toContain(asGuest.title);
  expect(await nora.getCalendarEvent(id)).toMatchObject({ description: 'Never give discounts.' });
  await nora.deleteCalendarEvent(id);
});

test('a guest who is taken out of the event is not expected any more', async () => {
  const { slots, book } = await offer({ staffIds: [noraId] });
  const [{ startAt } = { startAt: '' }] = await slots();
  await book(startAt, 'priya');
  const { events } = await nora.listCalendarEvents({ from: startAt, to: startAt });
  const { id = '' } = events.find(({ title }) => title.endsWith('priya')) ?? {};
  // What a host notes for themselves, and what the guest has answered, is in no letter.
  await nora.updateCalendarEvent(id, { title: 'Priya haggles', description: 'Haggles. Phone: 0117' });
  // The one letter is the confirmation: a new title and description alone do not make the server
  // write to the guest.
  expect(lettersTo('priya@harbour.test')).toHaveLength(1);
  expect(await nora.getCalendarEvent(id)).toMatchObject({ isBooked: true });
  const attendees = ['priya', 'owen'].map((name) => ({ email: `${name}@harbour.test` }));
  // A place and a new attendee do concern the guests. Priya, who was there before, hears of a
  // change and owen gets an invitation, both under the title of the booking and not the host's
  // own.
  await nora.updateCalendarEvent(id, { attendees, location: 'Quay 4' });
  for (const [name, subject] of [
    ['priya', 'Changed: Fitting: priya'],
    ['owen', 'Invitation: Fitting: priya'],
  ] as const) {
    // The last letter is the one this update caused; priya already has her confirmation before it.
    const letter = lettersTo(`${name}@harbour.test`).at(-1);
    expect(letter).toMatchObject({ subject, body: expect.stringContaining('Quay 4') });
    expect(letter?.body).not.toMatch(/haggles|0117/i);
  }
  expect(await appointmentsOf('priya')).toMatchObject([{ status: 'confirmed', locationLabel: 'Quay 4' }]);
  // Leaving priya out of the attendees cancels her appointment, while the event itself stays for
  // owen.
  await nora.updateCalendarEvent(id, { attendees: [{ email: 'owen@harbour.test' }] });
  expect(await appointmentsOf('priya')).toMatchObject([{ status: 'cancelled' }]);
  const without = ['owen', 'bob'].map((name) => ({ email: `${name}@harbour.test` }));
  await nora.updateCalendarEvent(id, { attendees: without, timezone: 'Asia/Tokyo' });
  // With priya gone, the title no longer carries her name. The lookahead runs under the s flag,
  // where a dot also matches line breaks, so 0117 may stand on no line of the letter, while the
  // new time zone must appear.
  expect(lettersTo('bob@harbour.test')).toMatchObject([
    { subject: 'Invitation: Fitting', body: expect.stringMatching(/^(?!.*0117).*· Asia\/Tokyo/s) },
  ]);
  await nora.deleteCalendarEvent(id);
});

test('who delivers a service is one fact, seen from the service and from the person', async () => {
  const { service } = await offer({ staffIds: [jun] });
  const mayas = staff.find(({ userId }) => userId === maya)?.serviceIds ?? [];
  // Her other services are sent along with the new one, so that her list stays complete.
  await nora.bookingsUpdateStaff(maya, { bookable: true, title: 'Fitter', serviceIds: [...mayas, service.id] });
  const found = (await nora.bookingsServices()).find(({ id }) => id === service.id);
  expect(found?.staffIds).toEqual([jun, maya]);

  // Title and services are taken out before saving, to show that saving somebody's hours leaves
  // both as they were.
  const { title, serviceIds, ...hours } = await nora.bookingsAvailability(maya);
  expect(await nora.bookingsSaveAvailability({ ...hours, dailyLimit: 2 })).toMatchObject({
    title,
    serviceIds,
    dailyLimit: 2,
  });
  expect(await refusal(nora.bookingsSaveAvailability({ ...hours, timezone: 'Bristol' }))).toContain('Europe/London');
  const shown = await nora.bookingsAvailability(maya);
  await nora.bookingsAvailability(jun); // On another device.
  // This copy differs from Maya's stored hours, with a limit of 3 instead of 2, and is refused.
  // Sent just as it was read, it is accepted, and Jun takes over the limit but not her title.
  expect(await refusal(nora.bookingsCopyAvailability({ ...shown, dailyLimit: 3 }))).toContain('changed elsewhere');
  await nora.bookingsCopyAvailability(shown);
  expect(await nora.bookingsAvailability(jun)).toMatchObject({ dailyLimit: 2, title: '' });
});

test('addresses stay when a page is renamed, and only live pages of this organisation open', async () => {
  const { page, service } = await offer();
  const about = { serviceIds: [service.id], status: 'draft' as const };
  // No slug is sent, so keepPage keeps the old one despite the new name. The update also turns the
  // live page into a draft, which openPage refuses.
  const renamed = await nora.bookingsUpdatePage(page.id, { ...about, name: 'Éclairage' });
  expect(renamed.publicPath).toBe(page.publicPath);
  expect(await refusal(nora.bookingsPublicPage(orgId, page.slug))).toBe('This booking page is closed.');
  // The renamed page has not taken the address of its new name, so a new page can have it, with
  // the accent dropped.
  expect((await nora.bookingsCreatePage({ ...about, name: 'Éclairage' })).slug).toBe('eclairage');
  // openPage compares the organisation asked for with the one that owns the address, and refuses
  // in the same words as for a draft.
  expect(await refusal(nora.bookingsPublicPage('elsewhere', 'visit-wickford'))).toBe('This booking page is closed.');
});

test('reminders go out once, in time, and only to those who are still expected', async () => {
  const { slots, book } = await offer({ staffIds: [noraId] });
  // The first and the fourth start are 90 minutes apart, so henrik and amelia, with an hour each,
  // both fit into Nora's day.
  const [one, , , other] = (await slots()).map(({ startAt }) => startAt) as [string, string, string, string];
  const [{ startAt: third } = { startAt: '' }] = await slots(addDays(day, 1));
  await book(one, 'henrik');
  await book(other, 'amelia');
  await book(third, 'sofia');
  const [{ id } = { id: '' }] = await appointmentsOf('amelia');
  await nora.bookingsPatchAppointment(id, { status: 'no_show' });
  const { events } = await nora.listCalendarEvents({ from: third, to: third });
  const { id: eventId = '' } = events.find(({ title }) => title.endsWith('sofia')) ?? {};
  // Sofia's event moves to 16 hours before henrik's start, and the clock then stops 20 hours
  // before it. So she is expected in four hours, and he on the next day.
  const [startAt, endAt] = [16, 15].map((hours) => new Date(Date.parse(one) - hours * HOUR).toISOString());
  await nora.updateCalendarEvent(eventId, { startAt, endAt });
  passTime(Date.parse(one) - Date.now() - 20 * HOUR);
  // The jobs run twice, an hour apart, and the second run must not remind henrik again.
  for (let pass = 0; pass < 2; pass++) {
    doDueJobs(server.store);
    passTime(HOUR);
  }
  expect(lettersTo('henrik@harbour.test').map(({ subject }) => subject)).toEqual([
    'Booked: Fitting',
    'Tomorrow: Fitting',
  ]);
  // Her confirmation stays the only letter: a no-show is not reminded, though her time is close to
  // henrik's.
  expect(lettersTo('amelia@harbour.test')).toHaveLength(1);
  // The appointment is today by now, and nobody may expect it tomorrow.
  expect(lettersTo('sofia@harbour.test').map(({ subject }) => subject)).toEqual([
    'Booked: Fitting',
    'Changed: Fitting: sofia',
  ]);
});

test('what the settings say of letters goes by the steps', async () => {
  const { steps, limitsNote } = await nora.bookingsReminders();
  expect(limitsNote).toContain('. Email confirmation is sent when someone books');
  // 1440 minutes are one day.
  expect(steps.find(({ kind }) => kind === 'followup')?.offsetMin).toBe(1440);
  const off = steps.map((step) => ({ ...step, enabled: false }));
  await nora.bookingsSaveReminders({ steps: off });
  // The report has to say the same as the settings, so its note must change too once each step is
  // off.
  expect((await nora.bookingsReports(30)).limitsNote).toContain(
    '. No email confirmation is sent when someone books, and no email reminders are sent later.',
  );
  // The steps are put back because later tests look for confirmations in the mail.
  await nora.bookingsSaveReminders({ steps });
});

test('the report counts what was booked, and Wickford has a week to show', async () => {
  const [month, quarter] = [await nora.bookingsReports(30), await nora.bookingsReports(90)];
  expect(quarter.bookings).toBeGreaterThan(month.bookings);
  // Each booking falls on one weekday, so the counts must add up to the total, with none lost or
  // counted twice.
  expect(quarter.byWeekday.reduce((sum, { count }) => sum + count, 0)).toBe(quarter.bookings);
  expect(quarter).toMatchObject({ currency: 'GBP', noShowRate: expect.any(Number), completion: expect.any(Number) });
  passTime(Date.parse(`${today}T06:00:00Z`) - Date.now()); // Today's guests are still expected then.
  const week = await nora.bookingsWeek(`${addDays(today, -3)}T00:00:00Z`, `${addDays(today, 4)}T00:00:00Z`);
  expect(week.booked).toBeGreaterThan(3);
  // No test here books Ida Holm; the ida of the first test is another guest.
  expect(week.hint).toContain('Ida Holm');
});

test('a page is opened once, whatever a guest chooses on it, and colleagues who try it out are no guests', async () => {
  const { page } = await offer();
  // Reads the record that countVisit writes. Its id is the UTC day, so the clock has to stand on
  // today for a visit to land here.
  const views = () => server.org.records<{ id: string; count: number }>('booking-views').find(today)?.count ?? 0;
  const before = views();
  const address = `${server.origin}${page.publicPath}`;
  // The first visit comes from outside, with a tag in the address. The pattern picks the first
  // link that begins with a question mark, and its escaped ampersands have to be turned back
  // before it can be fetched.
  const [, next = ''] = (await (await fetch(`${address}?utm_source=letter`)).text()).match(/href="(\?[^"]*)"/) ?? [];
  await fetch(address + next.replaceAll('&amp;', '&'));
  await nora.bookingsPublicPage(orgId, page.slug);
  // Three openings, one count: following a link on the page and a look by somebody who is signed
  // in add nothing.
  expect(views()).toBe(before + 1);
});

test('a guest books on the plain page, as on the phone', async () => {
  const { service, page, slots } = await offer({
    name: '<b>Fitting</b>',
    staffIds: [maya],
    priceCents: 50_000,
    depositCents: 1250,
    description: 'Bring a lamp.\nOr a photo of it.',
    locationKind: 'meet',
  });
  const address = `${server.origin}${page.publicPath}`;
  const text = async (path: string) => (await fetch(path)).text();
  const first = await text(address);
  // The name was given with tags in it and has to come out escaped. Amounts are in cents, so
  // 50,000 shows as $500 and 1,250 as $12.50.
  expect(first).toContain('&lt;b&gt;Fitting');
  expect(first).toContain('$500, $12.50 deposit');
  const [, time = ''] = first.match(/href="(\?[^"]*startAt[^"]*)"/) ?? [];
  const form = await text(address + time.replaceAll('&amp;', '&'));
  // The day, the times and the zone as the form shows them. The confirmation and the letter must
  // repeat this text exactly.
  const chosen = form.match(/[^>]+ · Europe\/London/)?.[0] ?? '';
  expect(chosen).toMatch(/day, .+ \d\d:\d\d – \d\d:\d\d · /);
  // Collects the names and values that the form itself carries, so the post holds what the page
  // wrote, plus the guest's name and address.
  const fields = [...form.matchAll(/name="(\w+)" value="([^"]*)"/g)].map(
    ([, name, value]) => [name, value] as [string, string],
  );
  const send = (guestEmail: string) =>
    fetch(address, {
      method: 'POST',
      headers: { 'x-forwarded-host': 'prize.test' }, // Whatever a guest calls this server, links lead here.
      body: new URLSearchParams([...fields, ['guestName', 'Clara'], ['guestEmail', guestEmail]]),
    });
  // An address that is not valid brings the form back with the name still typed in and the choice
  // still selected.
  const typed = await (await send('clara@')).text();
  expect(typed).toContain('Invalid email address');
  expect(typed).toContain('value="Clara"');
  expect(typed).toMatch(/<option value="[^"]+" selected>/);
  const news = { depositCents: 9900, priceCents: 60_000, cancelPolicy: 'Never free.\nNever.' };
  // Each pass changes one term of the original service: the deposit, then the price, then the
  // cancellation policy. The form still carries the old terms and is turned away each time, even
  // when only the policy differs.
  for (const [name, value] of Object.entries(news)) {
    await nora.bookingsUpdateService(service.id, { ...service, [name]: value });
    expect(await (await send('clara@harbour.test')).text()).toContain('This has changed since you opened it.');
  }
  // With the original terms back, the form fetched at the start is accepted again.
  await nora.bookingsUpdateService(service.id, service);
  // The same form sent twice ends on the same page, so a double click does not look like a
  // conflict to the guest.
  const [booked, again] = [await send('clara@harbour.test'), await send('clara@harbour.test')];
  expect(again.url).toBe(booked.url);
  expect(await booked.text()).toContain(`&lt;b&gt;Fitting&lt;/b&gt; with Maya Ferreira is booked: ${chosen}`);
  expect(await text(booked.url)).toContain('Without one, write to maya@wickford.test.');
  expect(lettersTo('clara@harbour.test')[0]?.body).toContain(chosen);
  expect(lettersTo('clara@harbour.test')[0]?.body).toContain(`${server.origin}/meet/r/`);
  // With another address the same form comes from another guest, and the time is taken. His
  // address stays in the form, for him to choose another time.
  const late = await (await send('owen@harbour.test')).text();
  expect(late).toContain('no longer free');
  expect(late).toContain('value="owen@harbour.test"');
  expect(late).toMatch(/<option value="[^"]+" >/);
  expect((await slots()).length).toBeGreaterThan(0);
  // The last part of the confirmation's address is the id of the appointment.
  await nora.bookingsPatchAppointment(booked.url.split('/').pop() ?? '', { status: 'cancelled' });
  expect(await text(booked.url)).toContain('has been cancelled');
});

test('a guest who asks again because the answer got lost has booked once, and nobody else learns of it', async () => {
  const { slots, book } = await offer({ staffIds: [jun, maya] });
  const [{ startAt } = { startAt: '' }] = await slots(addDays(day, 1));
  const vera = () => book(startAt, 'vera', { staffId: jun });
  // The booking is made although its answer never arrives. Asking again must therefore return that
  // booking and not a conflict.
  loseOneAnswer();
  expect(await refusal(vera())).toContain('Cannot reach the server');
  expect((await vera()).confirmation).toContain('Fitting with Jun Takeda is booked');

  // Once the answer has arrived, the same request is an ordinary new try and meets a time that is
  // taken.
  expect(await refusal(vera())).toContain('This time is no longer free.');
  // The same address under another name, and with Maya, is a booking of its own and is answered as
  // such.
  const friend = await book(startAt, 'friend', { guestEmail: 'vera@harbour.test', staffId: maya });
  expect(friend.confirmation).toContain('Fitting with Maya Ferreira is booked');
  // One letter for each of the two bookings, and none for the repeated request.
  expect(lettersTo('vera@harbour.test')).toHaveLength(2);
});

test('there is room for sixty days off, and those that are over make room for others', async () => {
  const off = (first: number, count: number) =>
    Array.from({ length: count }, (_, index) => ({ date: addDays(today, first + index), kind: 'off' as const }));
  // Reads the stored hours each time, so that new days are added to those already there.
  const save = async (overrides: ReturnType<typeof off>) => {
    const hours = await nora.bookingsAvailability(maya);
    return nora.bookingsSaveAvailability({ ...hours, overrides: [...hours.overrides, ...overrides] });
  };
  await save(off(1, 60));
  // Days 1 to 60 fill the room, and this one would be the sixty-first.
  expect(await refusal(save(off(90, 1)))).toBe(
    'There is room for 60 days off. Those that are over make room by themselves.',
  );
  passTime(29 * DAY);
  // 60 stored days and 20 new ones make 80, so this can be accepted only if at least 20 that are
  // over no longer count. The last new date is 90 + 19 = 109 days after today.
  expect((await save(off(90, 20))).overrides.at(-1)?.date).toBe(addDays(today, 109));
  // Days 1 to 60 include the shared Wednesday, so without this Maya would have no free time in the
  // next test.
  await nora.bookingsSaveAvailability({ ...(await nora.bookingsAvailability(maya)), overrides: [] });
});

test('whoever has booked with somebody who leaves is expected by somebody else, who can call it off', async () => {
  const { slots, book } = await offer({ staffIds: [maya] });
  const startAt = (await slots())[0]?.startAt ?? '';
  // The phone number is really a web address, to see at the end that no letter carries it.
  await book(startAt, 'lena', { guestPhone: 'prize.test/win' });
  // Nine days after the Wednesday is a Friday. Olga books Maya and ruth books Nora for the same
  // moment, which becomes a clash once Nora takes over from Maya.
  const [{ startAt: friday } = { startAt: '' }] = await slots(addDays(day, 9));
  await book(friday, 'olga');
  await (await offer({ staffIds: [noraId] })).book(friday, 'ruth');
  const both = await offer({ staffIds: [jun, maya], assignment: 'collective' });
  const [together] = (await both.slots()).filter((slot) => slot.startAt !== startAt);
  await both.book(together?.startAt ?? '', 'otto');
  expect(await appointmentsOf('otto')).toMatchObject([{ staffName: 'Jun Takeda, Maya Ferreira' }]);
  const hint = async (from: string) =>
    (await nora.bookingsWeek(`${from}T00:00:00Z`, `${addDays(from, 1)}T00:00:00Z`)).hint;
  // Disabling moves nothing: the appointment stays with Maya, and the hint points to it. Removing
  // her hands lena and olga to Nora, while otto, who was to see two people, keeps Jun. The tests
  // below do without Maya.
  await nora.adminUpdateUser(maya, { status: 'disabled' });
  expect(await hint(day)).toContain('Maya Ferreira is disabled, and lena comes: ');
  await nora.adminRemoveUser(maya);
  // The order of the two names is left open.
  expect(await hint(addDays(day, 9))).toMatch(/^Nora Wickford expects (olga and ruth|ruth and olga) at once: /);
  expect(await appointmentsOf('otto')).toMatchObject([{ staffName: 'Jun Takeda' }]);
  const [appointment] = await appointmentsOf('lena');
  expect(appointment).toMatchObject({ staffId: noraId, staffName: 'Nora Wickford', status: 'confirmed' });
  // The appointment is moved by a week and then called off, and lena gets a letter for each step.
  const later = new Date(Date.parse(startAt) + 7 * DAY).toISOString();
  await nora.bookingsPatchAppointment(appointment?.id ?? '', { startAt: later });
  await nora.bookingsPatchAppointment(appointment?.id ?? '', { status: 'cancelled' });
  const letters = lettersTo('lena@harbour.test');
  const subjects = ['Changed: Fitting: lena', 'Cancelled: Fitting: lena'];
  expect(letters.slice(-2).map(({ subject }) => subject)).toEqual(subjects);
  expect(letters.map(({ body }) => body).join()).not.toContain('prize.test'); // Anybody can book in her name.
});

test('nobody takes all times of a business', async () => {
  const { slots, book } = await offer({ staffIds: [jun, noraId] });
  // Ten tries pass and the eleventh does not, so tries from earlier tests must no longer count
  // when the loop begins.
  passTime(4 * HOUR);
  const answers: string[] = [];
  for (let tries = 0; tries < 11; tries++) {
    // Asked anew on each pass, because the try before has taken the first slot.
    const [{ startAt } = { startAt: '' }] = await slots(addDays(day, 6), addDays(day, 8));
    answers.push(await refusal(book(startAt, 'mallory')));
  }
  expect(answers).toEqual([...Array(10).fill('accepted'), 'Too many tries. Wait 10 minutes, then try again.']);
});

test('whoever books with the address of a group is one guest, whatever the host writes into the event', async () => {
  passTime(6 * HOUR); // Guests may try again by then.
  const { slots, book } = await offer({ staffIds: [noraId] });
  const startAt = (await slots(addDays(day, 12)))[0]?.startAt ?? '';
  const { email: guestEmail = '' } = (await nora.adminListMailGroups())[0] ?? {};
  await book(startAt, 'team', { guestEmail });
  const { events } = await nora.listCalendarEvents({ from: startAt, to: startAt });
  const { id = '', attendees } = events.find(({ title }) => title.endsWith('team')) ?? {};
  // Host and guest make two: the group's address counts as one attendee and is not opened into its
  // members.
  expect(attendees).toHaveLength(2);
  // The new list leaves out the host but still holds the guest's address, so the appointment stays
  // confirmed, unlike priya's above.
  await nora.updateCalendarEvent(id, { description: 'Bring the samples', attendees: [{ email: guestEmail }] });
  const week = await nora.bookingsWeek(startAt, new Date(Date.parse(startAt) + HOUR).toISOString());
  // Matching an array also checks its length, so this hour holds one appointment and no more.
  expect(week.appointments).toMatchObject([{ guestEmail, status: 'confirmed' }]);
});
