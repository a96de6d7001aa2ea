import type { Contact, CrmAccount, CrmPerson, SessionUser } from '@/shared';

import { listContacts } from '../contacts/contacts';
import type { Org } from '../core/store';
import { contactsById, currentPerson, openBook, sameKey } from './book';
import { accountNames, openDeals } from './deals';
import { unconvertedLeads } from './leads';

/** Whether somebody with this address is on an open deal, or a lead that may become one. */
export function isInTalks(org: Org, email: string) {
  const contactOf = contactsById(org);
  const leads = unconvertedLeads(org).filter(({ status }) => status !== 'disqualified');
  return [...leads, ...openDeals(org)].some(
    (person) => sameKey(currentPerson(person, contactOf).contactEmail) === sameKey(email),
  );
}

/** Everybody who is on an open deal or still a lead. */
export function listPeople(org: Org, user: SessionUser): CrmPerson[] {
  const book = openBook(org, user);
  const deals = openDeals(org).map((deal) => {
    const openAmountCents = deal.currency === 'USD' ? deal.amountCents : 0; // People's sums are in US dollars.
    return { person: deal, company: deal.accountName, openDeals: 1, openAmountCents, leads: 0 };
  });
  const leads = unconvertedLeads(org).map((lead) => ({
    person: lead,
    company: lead.company,
    openDeals: 0,
    openAmountCents: 0,
    leads: 1,
  }));

  const people = new Map<string, CrmPerson>();
  for (const { person, company, ...counts } of [...deals, ...leads]) {
    const contact = book.find(person, company);
    const name = contact?.name || person.contactName || person.contactEmail;
    if (!name) continue;
    const key = contact?.id ?? sameKey(person.contactEmail || name);
    const before = people.get(key);
    people.set(key, {
      name,
      email: contact ? contact.emails[0]?.email : person.contactEmail,
      contactId: contact?.id,
      company: before?.company || contact?.company || company,
      openDeals: counts.openDeals + (before?.openDeals ?? 0),
      openAmountCents: counts.openAmountCents + (before?.openAmountCents ?? 0),
      leads: counts.leads + (before?.leads ?? 0),
    });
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
