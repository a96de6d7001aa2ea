import { expect, test } from 'vitest';

import { textFrom } from './textFrom';

test.each([
  ['UTF-8', Buffer.from('Öl 5 €')],
  ['Windows-1252', Buffer.from('\xd6l 5 \x80', 'latin1')],
  ['UTF-16', Buffer.from('\ufeffÖl 5 €', 'utf16le')],
  ['UTF-16, the other way round', Buffer.from('\ufeffÖl 5 €', 'utf16le').swap16()],
])('a text is read in %s', (_, bytes) => expect(textFrom(bytes)).toBe('Öl 5 €'));

test('a letter that was broken before breaks no others', () =>
  expect(textFrom(Buffer.from('Öl, Caf\ufffd, Müll'))).toBe('Öl, Caf\ufffd, Müll'));

test.each([
  ['Russian', 'cff0e8e2e5f22c20ece8f0'],
  ['Japanese', '82b182f182c982bf82cd'],
  ['Chinese', 'c4e3bac3a3accac0bde7'],
  ['an old Mac’s', '4d9f6c6c65720a53747261a765'],
])('%s letters stay broken, since they could only be guessed', (_, bytes) =>
  expect(textFrom(Buffer.from(bytes, 'hex'))).toContain('\ufffd'),
);
