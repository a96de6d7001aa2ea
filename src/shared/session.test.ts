/*
 * Checks the sign-up rules by feeding them raw typing and comparing the cleaned value, then
 * follows one whole sign-up through to the administrator's address.
 */
import { expect, test } from 'vitest';

import { adminEmailFor, domainSchema, emailChallengeSchema, localPartSchema, signupSchema } from './session.rules';

/**
 * A refused value has no data, so undefined in the tables below means that the rule said no.
 */
const clean = (rule: typeof domainSchema | typeof localPartSchema, value: string) => rule.safeParse(value).data;

test.each([
  ['HTTPS://www.Wickford.test/lamps?all', 'wickford.test'],
  ['mail.wickford.test.', 'mail.wickford.test'],
  ['wickford', undefined],
  ['-wickford.test', undefined],
  ['wickford.t3st', undefined],
])('the domain of %s is %s', (typed, domain) => expect(clean(domainSchema, typed)).toBe(domain));

test.each([
  [' Nora.W ', 'nora.w'],
  ['n', 'n'],
  ['nora.', undefined],
  ['nora@elsewhere.test', undefined],
])('the local part %s counts as %s', (typed, localPart) => {
  expect(clean(localPartSchema, typed)).toBe(localPart);
  // The challenge has to accept exactly the local parts that the rule itself accepts.
  expect(emailChallengeSchema.safeParse({ localPart: typed }).success).toBe(localPart !== undefined);
});

test('the first administrator gets a mailbox in the domain that signs up', () => {
  const signup = signupSchema.parse({
    companyName: 'Wickford',
    domain: 'www.Wickford.test',
    fullName: 'Nora Wickford',
    adminLocalPart: 'Nora',
    contactEmail: 'Nora@Post.test',
  });
  expect(signup.contactEmail).toBe('nora@post.test');
  expect(adminEmailFor(signup)).toBe('nora@wickford.test');
});
