/*
 * Checks the list helpers of the contact book: merging and searching, the short list of others,
 * and the matching of tickets to contacts by address. Small builders make the contacts and
 * tickets, and the results are mostly compared by name.
 */
import { expect, test } from 'vitest';

import type { Contact } from '@/shared/contacts';
import type { SupportTicket } from '@/shared/support';

import { matchTickets, mergeContacts, othersIn } from './book';

/**
 * The id is the name, so two contacts made with the same name count as one and the same person to
 * mergeContacts. The cast lets a test leave out the fields it does not need.
 */
const contact = (name: string, ...addresses: string[]) => {
  const emails = addresses.map((email) => ({ type: 'work', email }));
  return { id: name, name, emails, phones: [], labels: [] } as unknown as Contact;
};
const ticket = (key: string, email: string) => ({ key, requester: { email } }) as SupportTicket;
const names = (contacts: Contact[]) => contacts.map(({ name }) => name);

// A blank query lets everybody through. A plain comparison of character codes would put 'élodie'
// after 'Zoe'.
test('the list stands from A to Z, whatever the case and the accents', () => {
  const book = ['Zoe', 'élodie', 'Frank', 'Eli'].map((name) => contact(name));
  expect(names(mergeContacts(book, [], ' '))).toEqual(['Eli', 'élodie', 'Frank', 'Zoe']);
});

// The server's Ada has the same id as the old one and takes its place. Grace and 'Only by
// telephone' do not match the query, so both drop out.
test('what the server has found joins the list when it matches here too, and replaces what is old', () => {
  const changed = { ...contact('Ada'), name: 'Ada Byron', jobTitle: 'Buyer', company: 'Lumen' };
  const found = [changed, contact('Only by telephone')];
  expect(names(mergeContacts([contact('Ada'), contact('Grace')], found, 'buyer LUMEN'))).toEqual(['Ada Byron']);
});

test.each(['muller', 'MÜLLER', 'supplier', 'lumen'])('“%s” finds a supplier called Müller', (typed) => {
  const supplier = { ...contact('Jo Müller'), company: 'Lumen', labels: ['supplier'] };
  expect(names(mergeContacts([supplier, contact('Grace')], [], typed))).toEqual(['Jo Müller']);
});

// Eleven are left without '0'. They sort as text, so '10' and '11' come before '2', and the cut
// after eight ends at '6'.
test('the others do not include the person, and are eight at most', () => {
  const book = Array.from({ length: 12 }, (_, index) => contact(`${index}`));
  expect(names(othersIn(book, '0'))).toEqual(['1', '10', '11', '2', '3', '4', '5', '6']);
});

// HD-1 comes from an address that nobody in the book has, so the example is HD-2. The same address
// makes Stranger unmatched too: only tickets with an owner in the book count.
test('a ticket belongs to whoever has its address, written in any way', () => {
  const helen = contact('Helen', 'helen@home.test', ' Helen@Lumen.test');
  const grace = contact('Grace', 'grace@navy.test');
  const tickets = [ticket('HD-1', 'stranger@post.test'), ticket('HD-2', 'helen@lumen.test '), ticket('HD-3', '')];
  const { example, isMatched } = matchTickets([helen, grace, contact('No address', '')], tickets);
  expect([example?.contact, example?.ticket.key]).toEqual([helen, 'HD-2']);
  expect([helen, grace, contact('Stranger', 'stranger@post.test')].map(isMatched)).toEqual([true, false, false]);
});
