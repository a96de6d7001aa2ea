import { expect, test } from 'vitest';

import { updatePortalSchema } from './portal.rules';

const SLUG = 'Use lowercase letters, numbers, and hyphens.';
const HOSTNAME = 'Enter a hostname, not a URL.';

test.each([
  [{ slug: ' Orders-API ' }, 'orders-api'],
  [{ slug: 'orders api' }, SLUG],
  [{ slug: 'orders-' }, SLUG],
  [{ domain: '' }, ''],
  [{ domain: ' Docs.example.com ' }, 'Docs.example.com'],
  [{ domain: 'https://docs.example.com' }, HOSTNAME],
  [{ domain: 'docs.example.com:8080' }, HOSTNAME],
])('a portal with %o gets "%s"', (change, outcome) => {
  const { data, error } = updatePortalSchema.safeParse(change);
  expect(error?.issues[0]?.message ?? Object.values(data ?? {})[0]).toBe(outcome);
});
