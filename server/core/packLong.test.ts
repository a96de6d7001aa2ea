/*
 * Fetches one long note from a test server, once accepting gzip and once not, and checks that
 * packing changes the transport but never the text.
 */
import { expect, test } from 'vitest';

import { signIn } from '../testing/client';
import { testServer } from '../testing/testServer';

const server = await testServer();

test('long answers travel packed, and only to whoever can unpack them', async () => {
  const nora = await signIn(server);
  // Twenty-three characters, 4000 times, make 92,000, well above the 50,000 from which answers are
  // packed.
  const body = 'Brass, glass and cord. '.repeat(4000);
  const { id } = await nora.createNote({ title: 'Long', body });
  const ask = (packing: string) =>
    fetch(`${server.origin}/api/v1/notes/${id}`, {
      headers: { authorization: `Bearer ${nora.accessToken}`, 'accept-encoding': packing },
    });
  const [packed, plain] = [await ask('gzip, br'), await ask('identity')];
  expect([packed, plain].map(({ headers }) => headers.get('content-encoding'))).toEqual(['gzip', null]);
  // Fetch unpacks the body itself, but this header still tells the packed size.
  expect(Number(packed.headers.get('content-length'))).toBeLessThan(5000);
  const notes = [await packed.json(), await plain.json()] as { body: string }[];
  expect(notes.every((note) => note.body === body)).toBe(true);
});
