import { expect, test } from 'vitest';

import type { Contact } from '@/shared/contacts';

import { draftOf, requestOf } from './draft';

const contact = {
  firstName: 'Ines',
  lastName: null,
  emails: [
    { type: 'personal', email: 'ines@home.test' },
    { type: 'work', email: 'ines@quietrooms.test', primary: true },
  ],
  phones: [{ type: 'home', number: '1' }],
} as unknown as Contact;

test('a new contact is sent trimmed, and nothing for what is blank', () => {
  const draft = { ...draftOf(), firstName: ' Ada ', email: ' ada@northwind.test', notes: '  ' };
  expect(requestOf(draft)).toEqual({
    firstName: 'Ada',
    lastName: null,
    emails: [{ type: 'work', email: 'ada@northwind.test', primary: true }],
    phones: [],
    company: null,
    jobTitle: null,
    notes: null,
  });
});

test('a form that nobody touched changes nothing', () =>
  expect(requestOf(draftOf(contact), contact)).toMatchObject(contact));

test('only the address that is shown changes, and an emptied one goes', () => {
  const [shown, hidden] = contact.emails;
  const changed = requestOf({ ...draftOf(contact), email: 'new@home.test', phone: '' }, contact);
  expect(changed).toMatchObject({ emails: [{ ...shown, email: 'new@home.test' }, hidden], phones: [] });
  expect(requestOf({ ...draftOf(contact), email: ' ' }, contact).emails).toEqual([hidden]);
});
