import { expect, test } from 'vitest';

import { saveDraftSchema, updateMailSignatureSchema } from './mail.rules';

test('a draft may be empty', () => expect(saveDraftSchema.parse({})).toEqual({ to: [], subject: '', body: '' }));

test.each([
  [{}, ''],
  [{ website: null }, ''],
  [{ website: ' wickford.test ' }, 'wickford.test'],
])('a signature with %o keeps the website "%s"', (sent, website) =>
  expect(updateMailSignatureSchema.parse(sent)).toEqual({ html: '', enabled: true, website }),
);
