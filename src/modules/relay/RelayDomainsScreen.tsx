import { useState } from 'react';

import { apiClient } from '@/api/client';
import { PLATFORM_EMAIL_DOMAIN } from '@/shared/platformDomain';
import type { RelayDomain } from '@/shared/relay';
import { PlainField } from '@/ui/PlainField';
import { useAction } from '@/ui/useAction';
import { useLoaded } from '@/ui/useLoaded';

import { DomainCard } from './DomainCard';
import { Hint, PrimaryButton, RelayScreen } from './kit';
import { RecordsCard } from './RecordsCard';

export function RelayDomainsScreen() {
  const loaded = useLoaded(['relay', 'domains'], apiClient.listRelayDomains, 'Could not load domains');
  const [typed, setTyped] = useState('');
  /** The domain whose records are shown. */
  const [selected, setSelected] = useState<RelayDomain | null>(null);
  const add = useAction(
    async () => {
      setSelected(await apiClient.addRelayDomain(typed.trim().toLowerCase()));
      setTyped('');
      await loaded.reload();
    },
    undefined,
    { alert: 'Could not add' },
  );
  return (
    <RelayScreen page="Domains" loaded={loaded}>
      <Hint
        text={`A ${PLATFORM_EMAIL_DOMAIN} hostname cannot be a sending domain. Do not copy the mailbox SPF record.`}
      />
      <PlainField
        accessibilityLabel="Domain"
        placeholder="mail.example.com"
        keyboardType="url"
        autoCorrect={false}
        testID="relay-domain"
        value={typed}
        onChangeText={setTyped}
      />
      <PrimaryButton
        title="Add domain"
        testID="relay-domain-add"
        loading={add.running}
        disabled={!typed.trim()}
        onPress={add.run}
      />
      {loaded.data?.map((domain) => (
        <DomainCard key={domain.id} domain={domain} onSelect={setSelected} onChanged={loaded.reload} />
      ))}
      {selected && <RecordsCard domain={selected} />}
    </RelayScreen>
  );
}
