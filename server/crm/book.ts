import { createContactSchema, type SessionUser } from '@/shared';
import { byId } from '@/shared/lists';

import { createContact, findContact, type NamedContact, namedContacts } from '../contacts/contacts';
import { remember } from '../core/remember';
import { accept } from '../core/rules';
import type { Org } from '../core/store';

/** Whom a deal or a lead is about. */
export type Person = { contactId?: string | null; contactName?: string | null; contactEmail?: string | null };

/** Somebody in Contacts. Of two entries for one person somebody has removed one: then the address leads to the other. */
type ContactOf = (id: string, email?: string | null) => NamedContact | undefined;

const findByAddress = (org: Org, email: string) =>
  namedContacts(org, { words: email }).find(({ emails }) =>
    emails.some((one) => sameKey(one.email) === sameKey(email)),
  );

export const findContactOf =
  (org: Org): ContactOf =>
  (id, email) =>
    findContact(org, id) ?? (email ? findByAddress(org, email) : undefined);

/** The person as Contacts has them now. What was typed once holds only while they are not there. */
export function currentPerson(
  { contactId: id = null, contactName = null, contactEmail = null }: Person,
  contactOf: ContactOf,
) {
  const contact = id ? contactOf(id, contactEmail) : undefined;
  const contactId = contact?.id ?? id;
  if (!contact) return { contactId, contactName, contactEmail };
  const addresses = contact.emails.map(({ email }) => email);
  const isStillTheirs = contactEmail !== null && addresses.includes(contactEmail);
  return { contactId, contactName: contact.name, contactEmail: isStillTheirs ? contactEmail : (addresses[0] ?? null) };
}

/** Texts that differ only in letter case or in blanks around them name the same. */
export const sameKey = (text: string | null | undefined) => text?.trim().toLowerCase() ?? '';
/** The same for what several texts tell apart together. */
export const sameKeys = (...texts: (string | null | undefined)[]) => texts.map(sameKey).join('\n');

/** Finds those people of Contacts whom deals or leads name. For lists that come some at a time: each is asked for once. */
export function contactFinder(org: Org) {
  const people = new Map<string, NamedContact>();
  const atAddress = remember((email) => findByAddress(org, email));
  return (named: Person[]): ContactOf => {
    const ids = new Set(named.flatMap(({ contactId }) => (contactId && !people.has(contactId) ? contactId : [])));
    const asked = ids.size > 0 ? namedContacts(org, { among: { id: [...ids] } }) : [];
    for (const contact of asked) people.set(contact.id, contact);
    return (id, email) => people.get(id) ?? (email ? atAddress(email) : undefined);
  };
}

/** The people of Contacts, each to be found by id, by any address and, where none is given, by name. */
export function openBook(org: Org, user: SessionUser) {
  const ids = byId(namedContacts(org));
  const people = new Map<string, NamedContact>();
  let isLaidOut = false;
  const enterAs = (key: string, contact: NamedContact) => people.has(key) || people.set(key, contact);
  const enter = (contact: NamedContact) => {
    enterAs(sameKey(contact.name), contact);
    enterAs(sameKeys(contact.name, contact.company), contact);
    for (const { email } of contact.emails) enterAs(sameKey(email), contact);
  };

  const find = ({ contactId, contactName, contactEmail }: Person, company?: string | null) => {
    const known = contactId ? ids.get(contactId) : undefined;
    if (known || (contactId && !contactEmail)) return known;
    if (!isLaidOut) for (const contact of ids.values()) enter(contact); // Most deals name an id, and need no more.
    isLaidOut = true;
    if (contactEmail) return people.get(sameKey(contactEmail));
    if (!contactName) return undefined;
    // Two companies may each have a John Smith.
    return company
      ? (people.get(sameKeys(contactName, company)) ?? people.get(sameKeys(contactName, '')))
      : people.get(sameKey(contactName));
  };

  /** Gives the person's entry in Contacts. Somebody new gets one. */
  const keep = (person: Person, company?: string | null) => {
    const { contactName, contactEmail } = person;
    const known = find(person, company);
    if (known || !(contactName || contactEmail)) return known;
    const [firstName = '', ...rest] = contactName?.split(/\s+/) ?? [];
    const about = {
      firstName: firstName.slice(0, 100),
      lastName: rest.join(' ').slice(0, 100),
      company,
      emails: contactEmail ? [{ type: 'work', email: contactEmail, primary: true }] : [],
    };
    const contact = createContact(org, user, accept(createContactSchema, about));
    ids.set(contact.id, contact);
    if (isLaidOut) enter(contact);
    return contact;
  };

  return { find, keep };
}
