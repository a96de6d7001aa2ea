/*
 * Checks that a person without the permission to write to people outside can't reach them by a
 * detour either. Nora sets up a role without that permission and gives it to Theo, who then tries
 * one way after another: mails, invitations, Relay, orders, bookings, campaigns and flows. Each
 * has to be refused by the name of the permission. The last test shows what remains open to him:
 * colleagues, and changes that guests need to know of but that carry no words of his.
 */
import { expect, test } from 'vitest';

import { goingOnFrom } from '@/api/goesOnFrom';
import type { BookingServiceInput } from '@/shared/requests';

import { refusal, signIn } from '../testing/client';
import { testServer } from '../testing/testServer';

const server = await testServer();
const nora = await signIn(server);
const { id } = await (await signIn(server, 'theo@wickford.test')).me();
await nora.adminCreateRole({ key: 'apprentice', name: 'Apprentice' });
// Theo gets the modules themselves, so that a refusal below comes from the missing permission and
// not from a closed module. Nora is on the list as well, since she prepares settings and flows
// there.
for (const module of ['marketing', 'relay', 'bookings', 'shop'])
  await nora.adminSetModuleUsers(module, [id, (await nora.me()).id]);
await nora.adminUpdateUser(id, { roles: ['apprentice'] });
const theo = await signIn(server, 'theo@wickford.test');

const HELEN = 'helen@lumen.test';
const times = { startAt: '2040-03-04T10:00:00.000Z', endAt: '2040-03-04T11:00:00.000Z' };
/**
 * Called without addresses, it makes an event that nobody is invited to, which the case of the
 * later invitation starts from.
 */
const event = (...emails: string[]) =>
  theo.createCalendarEvent({ title: 'Shoot', ...times, attendees: emails.map((email) => ({ email })) });
const definitionJson = JSON.stringify({ trigger: { type: 'joined' }, steps: [] });
/** Whoever comes onto a list gets the mail of the flows that wait for that. */
async function join() {
  // Without double opt-in the contact joins at once and needs to confirm nothing, so adding it is
  // enough to set off Nora's flow. Theo touches neither the flow nor its text, but his contact
  // would make it write to Helen, with a first name that he has chosen.
  await nora.patchCampaignSettings({ doubleOptIn: false });
  await nora.saveAutomation({ name: 'Welcome', enabled: true, definitionJson });
  const { id: audienceId } = await theo.createAudience('Guests');
  const agreed = { consentText: 'Send me news', source: 'test', positiveAct: true } as const;
  return theo.addCampaignContact({ ...agreed, audienceId, email: HELEN, firstName: 'Our prices' });
}
async function rewriteFlow() {
  const flow = await nora.saveAutomation({ name: 'News', enabled: true, definitionJson });
  const other = JSON.stringify({ trigger: { type: 'unsubscribed' }, steps: [] });
  // Both versions passed here say that the flow is off, though Nora has just saved it as running.
  // The refusal therefore has to rest on the stored flow and not on what the caller says about it.
  return theo.saveAutomation(goingOnFrom({ enabled: false }, { ...flow, enabled: false, definitionJson: other }));
}
/** Buyers read the note of their order. */
async function noteOnOrder() {
  const order = (await theo.shopOrders()).orders.find(({ status }) => status === 'packed');
  return theo.shopPatchOrder(order?.id ?? '', { trackingNote: 'Our prices' });
}

/** Anybody can be typed into a booking or a sign-up form, and gets a letter. */
async function renameService() {
  const [service] = await theo.bookingsServices();
  // Only the name differs from the stored service; the other fields go back as they came.
  return theo.bookingsUpdateService(service?.id ?? '', { ...service, name: 'Our prices' } as BookingServiceInput);
}

// Each case is a function, so its requests begin only when its own test runs.
test.each<[string, () => Promise<unknown>]>([
  ['a mail', () => theo.sendMail({ to: [{ email: HELEN }] })],
  ['an invitation', () => event(HELEN)],
  ['a later invitation', async () => theo.updateCalendarEvent((await event()).id, { attendees: [{ email: HELEN }] })],
  ['a planned meeting', () => theo.scheduleMeet({ title: 'Talk', ...times, inviteEmails: [HELEN] })],
  ['a meeting', () => theo.createMeetRoom({ inviteEmails: [HELEN] })],
  ['Relay', () => theo.sendRelay({ to: HELEN, subject: 'Receipt', html: 'Thanks' })],
  ['a key of Relay', () => theo.createRelayKey({ label: 'Mine', scopes: ['send'] })],
  [
    'a template of Relay',
    () =>
      theo.saveRelayTemplate({ name: 'Mine', subject: 'Hi', html: 'Hi', text: '', fromLocal: 'us', tracking: false }),
  ],
  ['a tracking note', noteOnOrder],
  ['a campaign', () => theo.sendCampaign('any')],
  ['reminders', async () => theo.bookingsSaveReminders({ steps: (await theo.bookingsReminders()).steps })],
  ['the name of a service', renameService],
  ['the name that asks for sign-ups', () => theo.patchCampaignSettings({ fromName: 'Our prices' })],
  ['a flow', () => theo.saveAutomation({ name: 'Welcome', enabled: true, definitionJson })],
  ['somebody else’s flow', join],
  ['other words in a running flow, as if it were off', rewriteFlow],
])('whoever may not write to people outside does not do so by %s', async (_, write) => {
  // Looking for the name of the permission makes a refusal for some other reason fail the test.
  expect(await refusal(write())).toContain('“Write to people outside the organization”');
});

test('they write to colleagues, and may move what guests expect, but tell them no more', async () => {
  const { id: eventId } = await event('jun@wickford.test');
  expect(await refusal(theo.updateCalendarEvent(eventId, { description: 'Bring the lamps.' }))).toBe('accepted');
  // Theo needs the permission for a moment to invite a guest at all. It is taken away again before
  // the changes that the test is about.
  await nora.adminUpdateRole('apprentice', { permissions: ['mail.outside'] });
  const { id: withGuest } = await event(HELEN);
  await nora.adminUpdateRole('apprentice', { permissions: [] });
  const change = (changes: object) => refusal(theo.updateCalendarEvent(withGuest, changes));
  expect(await change({ description: 'Our prices' })).toContain('“Write to people outside');
  // A new time or a cancelled event is something that guests have to learn, and neither lets him
  // add words of his own, unlike the description above.
  expect(await change({ startAt: '2040-03-04T09:00:00.000Z' })).toBe('accepted');
  expect(await refusal(theo.deleteCalendarEvent(withGuest))).toBe('accepted');
});
