import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useState } from 'react';

import { AccentButton } from '@/ui/AccentButton';
import { SearchField } from '@/ui/forms/SearchField';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { ButtonRow, CrmChip, PageHead } from '../kit';
import type { CrmScreenProps } from '../routes';
import { companyList } from './CompanyList';
import { peopleList } from './PeopleList';
import type { PeopleFilter } from './people';
import { useFoundContacts, usePeople } from './usePeople';

export function PeopleScreen({ navigation }: CrmScreenProps<'CrmPeople'>) {
  const suite = useNavigation();
  const loaded = usePeople();
  const [isPeople, setPeople] = useState(true);
  const [filter, setFilter] = useState<PeopleFilter>('all');
  const [search, setSearch] = useState('');
  const found = useFoundContacts(isPeople ? search : '');
  const openImport = () => navigation.navigate('CrmImport', { path: 'import', label: 'Import' });
  const addContact = () => suite.navigate('contacts', { screen: 'ContactEdit', params: {}, initial: false });
  const openContacts = () =>
    suite.navigate('contacts', { screen: 'ContactsList', params: { path: '', label: 'Contacts' }, pop: true });

  const header = (count: number, filters?: ReactNode) => (
    <>
      <PageHead title="Contacts & accounts" note="The same people as Contacts, with the deals they are on." />
      <SideBySide>
        <CrmChip label="People" on={isPeople} onPress={() => setPeople(true)} />
        <CrmChip label="Companies" on={!isPeople} onPress={() => setPeople(false)} />
      </SideBySide>
      <ButtonRow>
        <QuietButton title="Import" onPress={openImport} />
        <AccentButton title="+ New contact" compact onPress={addContact} />
      </ButtonRow>
      <SearchField
        placeholder={isPeople ? 'Search people' : 'Search companies'}
        value={search}
        onChange={setSearch}
        found={loaded.data && !found.isSearching ? count : undefined}
      />
      {filters}
    </>
  );
  const list = { loaded, header, search };
  // One list draws both shapes, so that its head stays, and with it the focus.
  return isPeople
    ? peopleList({ ...list, more: found, filter, onFilter: setFilter, onOpenContacts: openContacts })
    : companyList(list);
}
