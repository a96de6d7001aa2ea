import { useState } from 'react';

import { apiClient } from '@/api/client';
import { replaced } from '@/shared/basics/lists';
import type { Lead } from '@/shared/crm';
import { AccentButton } from '@/ui/AccentButton';
import { SearchField } from '@/ui/forms/SearchField';
import { useLoaded } from '@/ui/loading/useLoaded';

import { holds } from '../format';
import { CrmListScreen } from '../frames';
import { CrmNote, PageHead } from '../kit';
import type { CrmScreenProps } from '../routes';
import { ConvertSheet } from './ConvertSheet';
import { LeadCard } from './LeadCard';
import { LeadSources } from './LeadSources';
import { NewLeadSheet } from './NewLeadSheet';
import { NoLeads } from './NoLeads';

export function LeadsScreen({ navigation }: CrmScreenProps<'CrmLeads'>) {
  const loaded = useLoaded(['crm', 'leads'], apiClient.crmLeads, 'Leads didn’t open.');
  const { data: leads = [], show } = loaded;
  const [search, setSearch] = useState('');
  const [isAdding, setAdding] = useState(false);
  const [convertingId, setConvertingId] = useState<string | null>(null);

  const found = leads.filter(({ contactName, contactEmail, company, source, ownerName }) =>
    holds(search, [contactName, contactEmail, company, source, ownerName]),
  );
  const converting = leads.find(({ id }) => id === convertingId);
  const toQualify = leads.filter(({ status }) => status !== 'converted').length;
  const add = () => setAdding(true);
  const showLead = (lead: Lead) => show((now) => now && replaced(now, lead));
  const openDeal = ({ convertedDealId, company, contactName }: Lead) =>
    navigation.navigate('CrmDeal', { id: convertedDealId ?? '', title: company || contactName || 'Deal' });

  return (
    <CrmListScreen
      title="Leads"
      loaded={loaded}
      items={found}
      header={
        <>
          <PageHead title="Leads" note={loaded.data ? `${toQualify} still to qualify` : ' '} />
          <AccentButton title="+ New lead" onPress={add} />
          <SearchField
            placeholder="Search leads"
            value={search}
            onChange={setSearch}
            found={loaded.data && found.length}
          />
        </>
      }
      renderItem={(lead) => (
        <LeadCard
          lead={lead}
          onChanged={showLead}
          onConvert={() => setConvertingId(lead.id)}
          onOpenDeal={() => openDeal(lead)}
        />
      )}
      empty={leads.length > 0 ? <CrmNote text="No leads match." /> : <NoLeads onAdd={add} />}
      footer={<LeadSources leads={leads} />}
    >
      {isAdding && (
        <NewLeadSheet onClose={() => setAdding(false)} onAdded={(lead) => show((now) => now && [lead, ...now])} />
      )}
      {converting && <ConvertSheet lead={converting} onClose={() => setConvertingId(null)} onConverted={showLead} />}
    </CrmListScreen>
  );
}
