import type { Contact, CrmAccount, CrmPerson, SessionUser } from '@/shared';

import { listContacts } from '../contacts/contacts';
import type { Org } from '../core/store';
import { contactFinder, currentPerson, openBook, type Person, sameKey, sameKeys } from './book';
import { accountNames, openDeals } from './deals';
import { unconvertedLeads } from './leads';

/** Whether somebody with this address is on an open deal, or a lead that may become one. */
export function isInTalks(org: Org, email: string) {
  const leads = unconvertedLeads(org).filter(({ status }) => status !== 'disqualified');
  const people = [...leads, ...openDeals(org)];
  const contactOf = contactFinder(org)(people);
  return people.some((person) => sameKey(currentPerson(person, contactOf).contactEmail) === sameKey(email));
}

/** Everybody who is on an open deal or still a lead. */
export function listPeople(org: Org, user: SessionUser): CrmPerson[] {
  const book = openBook(org, user);
  const people = new Map<string, CrmPerson>();
  /** The entry of whom a deal or a lead is about, as they are called now. */
  function entryOf(person: Person, company?: string | null) {
    const contact = book.find(person, company);
    const name = contact?.name || person.contactName || person.contactEmail;
    if (!name) return undefined;
    const key = contact?.id ?? sameKeys(person.contactEmail, name);
    const before = people.get(key);
    const entry = {
      name,
      email: contact ? contact.emails[0]?.email : person.contactEmail,
      contactId: contact?.id,
      company: before?.company || contact?.company || company,
      openDeals: before?.openDeals ?? 0,
      openAmountCents: before?.openAmountCents ?? 0,
      leads: before?.leads ?? 0,
    };
    people.set(key, entry);
    return entry;
  }

  for (const deal of openDeals(org)) {
    const entry = entryOf(deal, deal.accountName);
    if (!entry) continue;
    entry.openDeals++;
    if (deal.currency === 'USD') entry.openAmountCents += deal.amountCents; // The sums of people are in US dollars.
  }
  for (const lead of unconvertedLeads(org)) {
    const entry = entryOf(lead, lead.company);
    if (entry) entry.leads++;
  }
  return [...people.values()];
}

/** The companies that deals name, with what Contacts know of their people. */
export function listAccounts(org: Org, user: SessionUser): CrmAccount[] {
  const names = new Map(accountNames(org).map((name) => [sameKey(name), name]));
  const staff = new Map([...names.keys()].map((id): [string, Contact[]] => [id, []]));
  for (const contact of listContacts(org, user, { limit: Infinity }).contacts)
    staff.get(sameKey(contact.company))?.push(contact);
  return [...names]
    .flatMap(([id, name]) => {
      if (!name) return [];
      const people = staff.get(id) ?? [];
      const address = people.flatMap(({ emails }) => emails).find(({ type }) => type === 'work')?.email;
      return {
        id,
        name,
        domain: address?.split('@')[1],
        phone: people.flatMap(({ phones }) => phones).find(({ type }) => type === 'work')?.number,
        country: people.flatMap(({ addresses }) => addresses).find(({ country }) => country)?.country,
      };
    })
    .sort((a, b) => a.name.localeCompare(b.name));
}
