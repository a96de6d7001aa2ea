import { expect, test } from 'vitest';

import type { Contact } from '@/shared/contacts';
import type { CrmPerson } from '@/shared/crm';

import { FILTERS, merge } from './people';

const contact = (id: string, name: string, ...addresses: string[]) =>
  ({ id, name, emails: addresses.map((email) => ({ type: 'work', email })) }) as Contact;
const person = (about: Partial<CrmPerson>): CrmPerson => ({
  name: 'Somebody',
  openDeals: 1,
  openAmountCents: 500,
  leads: 0,
  ...about,
});

test('a person stands in the list once, with their deals, and the most valuable first', () => {
  const contacts = [
    contact('1', 'Zoe', 'Zoe@tern.test'),
    contact('2', 'Unnamed', 'ida@tern.test'),
    contact('3', 'Ben'),
    contact('4', 'Ann', 'ann@tern.test'),
    contact('5', 'Anna', 'ANN@tern.test'),
  ];
  const people = [
    person({ name: 'Z.', email: 'zoe@TERN.test', company: 'Tern', openAmountCents: 900 }),
    person({ name: 'Ida', email: 'ida@tern.test' }),
    person({ name: 'Ben B.', contactId: '3', openDeals: 0, openAmountCents: 0, leads: 2 }),
    person({ name: 'Ann A.', contactId: '4', openAmountCents: 100 }),
  ];
  const rows = merge(contacts, people);
  expect(rows.map(({ name, company, openAmountCents }) => [name, company, openAmountCents])).toEqual([
    ['Zoe', 'Tern', 900],
    ['Ida', undefined, 500],
    ['Ann A.', undefined, 100],
    ['Anna', undefined, 0],
    ['Ben', undefined, 0],
  ]);
  expect(Object.values(FILTERS).map((isShown) => rows.filter(isShown).length)).toEqual([5, 3, 1]);
});
