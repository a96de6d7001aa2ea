import { expect, test } from 'vitest';

import { formEndpoint } from './endpoint';

test.each([
  ['wickford', 'shop', 'https://q.test/api/v1/', 'https://q.test/api/v1/marketing/public/wickford/forms/shop'],
  ['', 'shop', 'https://q.test/api/v1', ''],
  ['wickford', '', 'https://q.test/api/v1', ''],
])('the form “%s/%s” at %s posts to “%s”', (orgId, formId, api, endpoint) =>
  expect(formEndpoint(orgId, formId, api)).toBe(endpoint),
);
