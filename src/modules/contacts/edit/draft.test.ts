import { expect, test } from 'vitest';

import { changesFrom, goingOnFrom } from '@/api/goesOnFrom';
import type { Contact } from '@/shared/contacts';

import { type Draft, draftOf, requestOf } from './draft';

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

/** The changed fields as they are sent. */
const changesOf = (draft: Draft) =>
  JSON.parse(JSON.stringify(changesFrom(goingOnFrom(draftOf(contact), draft), (typed) => requestOf(typed, contact))));

test('a form sends what was changed in it, and nothing else', () => {
  const draft = draftOf(contact);
  expect(changesOf(draft)).toEqual({});
  expect(changesOf({ ...draft, firstName: '', company: ' Lumen ' })).toEqual({
    firstName: null,
    company: 'Lumen',
  });
});

test('only the address that is shown changes, and an emptied one goes', () => {
  const [shown, hidden] = contact.emails;
  const changes = changesOf({ ...draftOf(contact), email: 'new@home.test', phone: '' });
  expect(changes).toEqual({ emails: [{ ...shown, email: 'new@home.test' }, hidden], phones: [] });
  expect(changesOf({ ...draftOf(contact), email: ' ' })).toEqual({ emails: [hidden] });
});
