import { expect, test } from 'vitest';

import { createDealSchema, createLeadSchema } from '.';

const NOBODY = 'A deal needs a person or a company';

test.each([
  [{ accountName: 'Harbour Hotel' }, undefined],
  [{ contactEmail: 'ida@harbour.test' }, undefined],
  [{ contactName: ' ' }, NOBODY],
  [{ ownerId: 'nora' }, NOBODY],
])('a deal with %o: %s', (fields, message) =>
  expect(createDealSchema.safeParse({ title: 'Lobby lamps', ...fields }).error?.issues[0]?.message).toBe(message),
);

test('a company alone is no lead', () => {
  expect(createLeadSchema.safeParse({ company: 'Harbour Hotel' }).error?.issues).toMatchObject([
    { path: [], message: 'A lead needs a person' },
  ]);
});
