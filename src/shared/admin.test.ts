import { expect, test } from 'vitest';

import { addCustomHostnameSchema, createMailGroupSchema, inviteUserSchema } from './admin.rules';
import { setOrgGraceSchema, updateBillingSchema } from './billing.rules';

const invitation = { localPart: ' Ada ', fullName: 'Ada Lovelace', roles: ['member'] };

test.each([
  [{}, {}],
  [{ contactEmail: null }, {}],
  [{ contactEmail: '  ' }, {}],
  [{ contactEmail: ' Ada@Example.com ' }, { contactEmail: 'ada@example.com' }],
])('an invitation with %o goes on with %o', (typed, kept) =>
  expect(inviteUserSchema.parse({ ...invitation, ...typed })).toEqual({ ...invitation, localPart: 'ada', ...kept }),
);

const group = { localPart: 'team', domainId: 'example.com', name: 'Team', memberUserIds: [] };

test.each([
  [inviteUserSchema, { ...invitation, fullName: ' A ' }, ['Full name must be at least 2 characters']],
  [inviteUserSchema, { ...invitation, roles: [] }, ['Assign at least one role']],
  [createMailGroupSchema, group, ['Pick a verified domain for this group', 'Select at least one member']],
  [
    addCustomHostnameSchema,
    { hostname: 'mail', moduleKey: 'mail' },
    ['Enter a valid hostname like mail.wickford.test'],
  ],
])('a refusal %#', (rule, request, messages) =>
  expect(rule.safeParse(request).error?.issues.map(({ message }) => message)).toEqual(messages),
);

test('a hostname is cleaned, and serves its app in place', () => {
  const mapped = { hostname: `mail.example.${'x'.repeat(30)}`, moduleKey: 'mail' };
  expect(addCustomHostnameSchema.parse({ ...mapped, hostname: ` ${mapped.hostname.toUpperCase()} ` })).toEqual({
    ...mapped,
    mode: 'proxy',
  });
});

test('billing knows the plans, and days of grace are cleared by name only', () => {
  expect(updateBillingSchema.safeParse({ plan: 'business' }).success).toBe(true);
  expect(updateBillingSchema.safeParse({ plan: 'gold' }).success).toBe(false);
  expect(setOrgGraceSchema.safeParse({ graceDays: null }).success).toBe(true);
  expect(setOrgGraceSchema.safeParse({}).success).toBe(false);
});
