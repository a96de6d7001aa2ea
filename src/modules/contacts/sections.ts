import type { ContactCriteria } from '@/shared/requests';

type Section = { title: string; about: string; empty: string; criteria: ContactCriteria };

/** The parts of the book that the list can show. */
export const SECTIONS = {
  all: { title: 'All contacts', about: 'Your address book', empty: 'No contacts yet.', criteria: {} },
  starred: { title: 'Starred', about: 'Starred', empty: 'No starred contacts yet.', criteria: { starred: true } },
  organization: {
    title: 'Organization',
    about: 'Organization directory',
    empty: 'No organization contacts yet.',
    criteria: { source: 'organization' },
  },
} satisfies Record<string, Section>;

export type BookSection = keyof typeof SECTIONS;
/** Groups have a screen of their own. */
export type ContactsSection = BookSection | 'groups';

const PATHS: ContactsSection[] = ['starred', 'groups', 'organization'];

export const contactsSectionFromPath = (path?: string): ContactsSection =>
  PATHS.find((section) => section === path) ?? 'all';
