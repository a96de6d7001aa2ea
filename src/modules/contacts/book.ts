import { byId } from '@/shared/basics/lists';
import { type Contact, contactDisplayName, matchesContactQuery } from '@/shared/contacts';
import type { SupportTicket } from '@/shared/support';

const ignoringCaseAndAccents = new Intl.Collator(undefined, { sensitivity: 'base' });
const exactly = new Intl.Collator();

export const sortByName = (contacts: Contact[], { compare } = ignoringCaseAndAccents) =>
  [...contacts].sort((a, b) => compare(contactDisplayName(a), contactDisplayName(b)));

/** The contacts at hand together with those that the server has found, as far as they match what was typed. */
export function mergeContacts(contacts: Contact[], found: Contact[], query: string) {
  const all = byId([...contacts, ...found]);
  return sortByName([...all.values()].filter((contact) => matchesContactQuery(contact, query)));
}

/** Up to eight people of the book beside this one. */
export const othersIn = (book: Contact[], id?: string) =>
  sortByName(
    book.filter((contact) => contact.id !== id),
    exactly,
  ).slice(0, 8);

const normal = (address: string) => address.trim().toLowerCase();
const addressesOf = ({ emails }: Contact) => emails.map(({ email }) => normal(email)).filter(Boolean);

/** Which contacts have written to the help desk: a ticket belongs to whoever has the address that it came from. */
export function matchTickets(book: Contact[], tickets: SupportTicket[]) {
  const owners = new Map(book.flatMap((contact) => addressesOf(contact).map((address) => [address, contact])));
  const matches = tickets.flatMap((ticket) => {
    const contact = owners.get(normal(ticket.requester.email));
    return contact ? [{ contact, ticket }] : [];
  });
  const addresses = new Set(matches.map(({ ticket }) => normal(ticket.requester.email)));
  return {
    example: matches[0],
    isMatched: (contact: Contact) => addressesOf(contact).some((address) => addresses.has(address)),
  };
}
