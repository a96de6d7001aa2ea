import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { Contact } from '@/shared/contacts';
import { GOLD } from '@/theme/palettes';
import { spacing } from '@/theme/tokens';
import { DashedBox } from '@/ui/DashedBox';
import { Kicker } from '@/ui/Kicker';
import { ListFrame } from '@/ui/lists/ListFrame';
import { useFound } from '@/ui/lists/useFound';
import { useAction } from '@/ui/loading/useAction';
import { RefreshButton } from '@/ui/RefreshButton';

import { matchTickets, mergeContacts } from '../book';
import { useContactsStore } from '../contacts.store';
import { peopleLabel } from '../format';
import { ContactsPage } from '../kit';
import type { ContactsScreenProps } from '../routes';
import { type BookSection, SECTIONS } from '../sections';
import { ContactCard } from './ContactCard';
import { ContactsHead } from './ContactsHead';
import { GetOrganized } from './GetOrganized';
import { useOrganizeFacts } from './useOrganizeFacts';
import { useSection } from './useSection';

type Props = { section: BookSection; navigation: ContactsScreenProps<'ContactsList'>['navigation'] };

export function ContactsList({ section, navigation }: Props) {
  const { title, empty, criteria } = SECTIONS[section];
  const [query, setQuery] = useState('');
  const isSearch = query.trim() !== '';

  const { contacts, total, loading } = useSection(section);
  const refreshing = useContactsStore((s) => s.refreshing);
  const error = useContactsStore((s) => s.error);
  const refreshContacts = useContactsStore((s) => s.refresh);
  const { facts, reload: reloadFacts } = useOrganizeFacts();
  const find = (q: string) => apiClient.listContacts({ ...criteria, q, limit: 200 });
  const search = useFound(['contacts', 'found', section], query, find, 'Could not load contacts.');
  const sync = useAction(
    useContactsStore((s) => s.syncOrg),
    'Could not sync organization contacts.',
  );
  const failure = search.error ?? error;

  const isCounted = contacts.length > 0 || !(loading || error);
  const people = mergeContacts(contacts, search.found?.contacts ?? [], query);
  const { example, isMatched } = matchTickets([...facts.book, ...contacts], facts.tickets);

  const open = ({ id }: Contact) => navigation.navigate('ContactDetail', { id });
  const refresh = () => {
    void refreshContacts();
    void reloadFacts();
    void search.reload();
  };

  return (
    <ContactsPage fills title={title} right={<RefreshButton onPress={refresh} />}>
      <ContactsHead
        section={section}
        total={isCounted ? total : undefined}
        query={query}
        found={search.isSearching || failure ? undefined : people.length}
        onSearch={setQuery}
        onNew={() => navigation.navigate('ContactEdit', {})}
        sync={sync}
      />
      <ListFrame
        items={people}
        total={isSearch ? search.found?.total : total}
        others={isSearch ? 'Type more to find the others.' : undefined}
        topic={query.trim()}
        renderItem={(contact) => (
          <ContactCard contact={contact} matched={isMatched(contact)} onOpen={() => open(contact)} />
        )}
        header={
          isSearch || people.length > 0 ? (
            <View style={styles.header}>
              <Kicker text={isSearch ? 'Matching people' : peopleLabel(total)} />
              <Kicker text="A to Z" />
            </View>
          ) : null
        }
        empty={
          <View style={[styles.empty, isSearch && styles.underHeader]}>
            {isSearch ? (
              <DashedBox
                title="No one matches that search."
                body="Try a first name, a role like “supplier”, or part of an email."
              />
            ) : (
              <DashedBox title={empty} />
            )}
          </View>
        }
        footer={
          <GetOrganized
            facts={facts}
            match={example}
            onOpen={open}
            onOpenGroups={() => navigation.navigate('ContactGroups', { path: 'groups', label: 'Groups' })}
          />
        }
        loaded={{ loading: loading || search.isSearching, error: failure, refreshing, reload: refresh }}
        color={GOLD}
      />
    </ContactsPage>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
  },
  empty: { paddingTop: spacing.lg, paddingHorizontal: spacing.lg },
  underHeader: { paddingTop: 0 },
});
