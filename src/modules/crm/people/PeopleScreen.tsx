import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { AccentButton } from '@/ui/AccentButton';
import { ChipRow } from '@/ui/ChipRow';
import { QuietButton } from '@/ui/QuietButton';
import { SearchField } from '@/ui/SearchField';

import { ButtonRow, CrmChip, PageHead } from '../kit';
import type { CrmScreenProps } from '../routes';
import { CompanyList } from './CompanyList';
import { PeopleList } from './PeopleList';
import type { PeopleFilter } from './people';
import { usePeople } from './usePeople';

export function PeopleScreen({ navigation }: CrmScreenProps<'CrmPeople'>) {
  const suite = useNavigation();
  const loaded = usePeople();
  const [isPeople, setPeople] = useState(true);
  const [filter, setFilter] = useState<PeopleFilter>('all');
  const [search, setSearch] = useState('');
  const openImport = () => navigation.navigate('CrmImport', { path: 'import', label: 'Import' });
  const addContact = () => suite.navigate('contacts', { screen: 'ContactEdit', params: {}, initial: false });
  const openContacts = () =>
    suite.navigate('contacts', { screen: 'ContactsList', params: { path: '', label: 'Contacts' }, pop: true });

  const header = (found: number) => (
    <>
      <PageHead title="Contacts & accounts" note="The same people as Contacts, with the deals they are on." />
      <ChipRow>
        <CrmChip label="People" on={isPeople} onPress={() => setPeople(true)} />
        <CrmChip label="Companies" on={!isPeople} onPress={() => setPeople(false)} />
      </ChipRow>
      <ButtonRow>
        <QuietButton title="Import" onPress={openImport} />
        <AccentButton title="+ New contact" compact onPress={addContact} />
      </ButtonRow>
      <SearchField
        placeholder={isPeople ? 'Search people' : 'Search companies'}
        value={search}
        onChange={setSearch}
        found={found}
      />
    </>
  );
  const list = { loaded, header, search };
  return isPeople ? (
    <PeopleList {...list} filter={filter} onFilter={setFilter} onOpenContacts={openContacts} />
  ) : (
    <CompanyList {...list} />
  );
}
