import { expect, test } from 'vitest';

import { firstNames } from '@/shared/basics/lists';
import type { Contact } from '@/shared/contacts';

import {
  contactAvatarColors,
  contactPrimaryEmail,
  contactRole,
  contactSourceLabel,
  labelize,
  peopleLabel,
  phoneLink,
} from './format';
import { contactsSectionFromPath } from './sections';

const contact = (about: Partial<Contact>) => ({ emails: [], phones: [], labels: [], ...about }) as unknown as Contact;
const email = (address: string, primary?: boolean) => ({ type: 'work' as const, email: address, primary });

test('the primary address is the one that is marked, else the first', () => {
  const emails = [email('first@a.test'), email('marked@a.test', true)];
  expect(contactPrimaryEmail(contact({ emails }))).toBe('marked@a.test');
  expect(contactPrimaryEmail(contact({ emails: emails.slice(0, 1) }))).toBe('first@a.test');
  expect(contactPrimaryEmail(contact({}))).toBeNull();
});

test('a role needs neither title nor company', () => {
  const buyer = contact({ jobTitle: ' Buyer ', company: 'Lumen' });
  expect([contactRole(buyer), contactRole(buyer, 'at')]).toEqual(['Buyer · Lumen', 'Buyer at Lumen']);
  expect([contactRole(contact({ company: 'Lumen' })), contactRole(contact({}))]).toEqual(['Lumen', '']);
});

test.each([
  ['', '#04A1E8'],
  ['a', '#F6B408'],
  ['ab', '#7FB603'],
  ['abc', '#04A1E8'],
])('the id "%s" has the colour %s', (id, bg) => expect(contactAvatarColors(id).bg).toBe(bg));

test.each([
  [peopleLabel(0), '0 people'],
  [peopleLabel(1), '1 person'],
  [contactSourceLabel('other' as 'external'), 'Personal'],
  [labelize('on_hold'), 'On Hold'],
  [phoneLink('*31# 0161 49'), 'tel:*31%23016149'],
  [firstNames(['A', 'B', 'C', 'D']), 'A, B, C, D'],
  [firstNames(['A', 'B', 'C', 'D', 'E']), 'A, B, C, D, and 1 more'],
  [contactsSectionFromPath('groups'), 'groups'],
  [contactsSectionFromPath('elsewhere'), 'all'],
])('%s', (text, expected) => expect(text).toBe(expected));
