/*
 * Pins down the exact requests the client sends, without a network. Each row of the table pairs an
 * expected line with a call; `sentBy` runs the call against a stubbed `fetch` and writes the
 * recorded request in the same form. The rows concentrate on edge cases: defaults, blank searches,
 * zero limits, false and null values, and empty or absent bodies.
 */
import { expect, test, vi } from 'vitest';

import { QvApiClient } from './client';

/** What goes out, in one line: verb, path and body. */
async function sentBy(ask: (client: QvApiClient) => Promise<unknown>) {
  // Creates a new `Response` for every call, since a response body can be read only once. Its text
  // is valid JSON, so parsing it does not fail.
  const send = vi.fn(async (_url: string, _request: RequestInit) => new Response('{}'));
  vi.stubGlobal('fetch', send);
  const client = new QvApiClient('');
  client.accessToken = 'token';
  await ask(client);
  // Looks at the last request only. If none was made, the fallback yields a bare `GET`, which
  // matches no row, so the test fails with a readable difference.
  const [path, { method = 'GET', body }] = send.mock.lastCall ?? ['', {}];
  // Dropping empty parts lets a row tell a missing body from an empty object, which shows as `{}`.
  return [method, path, body].filter(Boolean).join(' ');
}

// The expected line doubles as the test's name through `%s`, so a failing case shows its request
// at once.
test.each<[string, Parameters<typeof sentBy>[0]]>([
  ['GET /bookings/appointments', (client) => client.bookingsWeek()],
  ['GET /bookings/reports?days=30', (client) => client.bookingsReports()],
  ['POST /shop/store/publish {}', (client) => client.shopPublishStore()],
  ['POST /admin/domains/7/primary', (client) => client.adminSetPrimaryDomain('7')],
  ['GET /mail/messages?folder=inbox', (client) => client.listMail('inbox', '  ')],
  ['GET /mail/messages?folder=inbox&q=a%20lamp', (client) => client.listMail('inbox', ' a lamp ')],
  ['POST /mail/drafts {"subject":"Lamps"}', (client) => client.saveMailDraft({ subject: 'Lamps' })],
  ['PUT /mail/drafts/a%2Fb {}', (client) => client.saveMailDraft({}, 'a/b')],
  ['POST /mail/messages/7/retry', (client) => client.retryMailDelivery('7')],
  ['POST /chat/spaces/7/read {"messageId":"8"}', (client) => client.markChatRead('7', '8')],
  ['POST /chat/spaces/7/read {}', (client) => client.markChatRead('7')],
  ['GET /contacts?starred=false', (client) => client.listContacts({ starred: false, limit: 0 })],
  ['GET /contacts/suggest?q=', (client) => client.suggestRecipients('', 0)],
  ['GET /drive?view=my', (client) => client.listDrive()],
  ['POST /drive/folders {"name":"Lamps","parentId":null}', (client) => client.createDriveFolder('Lamps')],
  ['GET /calendar/events?includeSubscribed=false', (client) => client.listCalendarEvents({ includeSubscribed: false })],
  ['GET /calendar/attendees/search?q=nora', (client) => client.searchCalendarAttendees('nora', 0)],
  ['POST /meet/rooms {}', (client) => client.createMeetRoom()],
  [
    'GET /docs?folderId=&trashed=false',
    (client) => client.listDocs({ folderId: null, starred: false, trashed: false }),
  ],
  ['GET /slides?limit=5', (client) => client.listPresentations({ limit: 5, ...{ offset: 5 } })],
  ['GET /notes/items?trashed=1', (client) => client.notesItems({ trashed: true })],
  ['POST /notes/7/trash {}', (client) => client.trashNote('7')],
])('%s', async (request, ask) => expect(await sentBy(ask)).toBe(request));
