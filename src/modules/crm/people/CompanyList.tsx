import type { ReactElement } from 'react';

import type { CrmAccount } from '@/shared/crm';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';

import { holds } from '../format';
import { CrmListScreen } from '../frames';
import { CrmNote, Facts } from '../kit';
import type { LoadedPeople } from './usePeople';

type Props = {
  loaded: LoadedPeople;
  /** The head of the list, which says how many there are. */
  header: (found: number) => ReactElement;
  search: string;
};

/** The companies that deals name. */
export function companyList({ loaded, header, search }: Props) {
  const accounts = loaded.data?.accounts ?? [];
  const found = accounts.filter(({ name, domain, country }) => holds(search, [name, domain, country]));
  const none = (
    <Panel>
      <Heading text="No companies yet" />
      <CrmNote text="A company is saved when a deal names one. CRM does not keep a second account list." />
    </Panel>
  );
  return (
    <CrmListScreen
      title="Contacts & accounts"
      loaded={loaded}
      header={header(found.length)}
      items={found}
      renderItem={(company) => <CompanyCard company={company} />}
      empty={accounts.length > 0 ? <CrmNote text="No companies match." /> : none}
    />
  );
}

function CompanyCard({ company: { name, domain, phone, country } }: { company: CrmAccount }) {
  return (
    <Panel>
      <Heading text={name} style={useStyles().name} />
      <Facts lines={[domain || 'No domain', phone || 'No phone', country || 'No country']} />
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({ name: { ...typography.name, color: c.text } }));
