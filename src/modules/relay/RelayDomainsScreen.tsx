import { useRef, useState } from 'react';
import type { ScrollView } from 'react-native';

import { apiClient } from '@/api/client';
import { PLATFORM_EMAIL_DOMAIN } from '@/shared/platformDomain';
import type { RelayDomain } from '@/shared/relay';
import { OpenedPart } from '@/ui/OpenedPart';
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
  const scroller = useRef<ScrollView>(null);
  const select = (domain: RelayDomain | null) => {
    setSelected(domain);
    if (domain?.id === selected?.id) scroller.current?.scrollToEnd(); // They stand there already.
  };
  const add = useAction(
    async () => {
      const added = await apiClient.addRelayDomain(typed.trim().toLowerCase());
      setTyped('');
      await loaded.reload();
      setSelected(added);
    },
    undefined,
    { alert: 'Could not add' },
  );
  return (
    <RelayScreen page="Domains" loaded={loaded} scroller={scroller}>
      <Hint
        text={`A ${PLATFORM_EMAIL_DOMAIN} hostname cannot be a sending domain. Do not copy the mailbox SPF record.`}
      />
      <PlainField
        accessibilityLabel="Domain"
        placeholder="mail.example.com"
        keyboardType="url"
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
        <DomainCard key={domain.id} domain={domain} onSelect={select} onChanged={loaded.reload} />
      ))}
      {selected && (
        <OpenedPart key={selected.id} scroller={scroller}>
          <RecordsCard domain={selected} />
        </OpenedPart>
      )}
    </RelayScreen>
  );
}
