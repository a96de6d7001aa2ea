import type { Contact, ContactEmail, ContactPhone } from '@/shared/contacts';

/** What the form holds: of several addresses and numbers it shows the first. */
export type Draft = Record<'firstName' | 'lastName' | 'email' | 'phone' | 'company' | 'jobTitle' | 'notes', string>;

export const draftOf = (contact?: Contact): Draft => ({
  firstName: contact?.firstName ?? '',
  lastName: contact?.lastName ?? '',
  email: contact?.emails[0]?.email ?? '',
  phone: contact?.phones[0]?.number ?? '',
  company: contact?.company ?? '',
  jobTitle: contact?.jobTitle ?? '',
  notes: contact?.notes ?? '',
});

const NEW_EMAIL = { type: 'work', primary: true } as const;
const NEW_PHONE = { type: 'mobile', primary: true } as const;

/** What a draft says of a contact. The addresses and numbers that the form does not show stay as they are. */
export function requestOf(draft: Draft, contact?: Contact) {
  const textOf = (field: keyof Draft) => draft[field].trim() || null;
  const [firstEmail = NEW_EMAIL, ...otherEmails] = contact?.emails ?? [];
  const [firstPhone = NEW_PHONE, ...otherPhones] = contact?.phones ?? [];
  const email = textOf('email');
  const phone = textOf('phone');
  const emails: ContactEmail[] = email ? [{ ...firstEmail, email }, ...otherEmails] : otherEmails;
  const phones: ContactPhone[] = phone ? [{ ...firstPhone, number: phone }, ...otherPhones] : otherPhones;
  return {
    firstName: textOf('firstName'),
    lastName: textOf('lastName'),
    emails,
    phones,
    company: textOf('company'),
    jobTitle: textOf('jobTitle'),
    notes: textOf('notes'),
  };
}
