import { useState } from 'react';

import { apiClient } from '@/api/client';
import type { SuppressionStream } from '@/shared/sending';
import { PlainField } from '@/ui/PlainField';
import { useAction } from '@/ui/useAction';
import { useLoaded } from '@/ui/useLoaded';

import { BlockCard } from './BlockCard';
import { Hint, PrimaryButton, RelayScreen } from './kit';
import { StreamChoice } from './StreamChoice';

export function RelaySuppressionsScreen() {
  const loaded = useLoaded(['relay', 'blocks'], apiClient.listRelaySuppressions, 'Could not load suppressions');
  const [email, setEmail] = useState('');
  const [stream, setStream] = useState<SuppressionStream>('relay');
  const block = useAction(
    async () => {
      await apiClient.addRelaySuppression({ email: email.trim(), stream, reason: 'manual' });
      setEmail('');
      await loaded.reload();
    },
    undefined,
    { alert: 'Could not block' },
  );
  return (
    <RelayScreen page="Blocks" loaded={loaded}>
      <Hint text="A hand-added block can be removed. Hard bounces, complaints, and unsubscribes stay. A Campaigns unsubscribe does not block Relay." />
      <PlainField
        accessibilityLabel="Address to block"
        placeholder="kim@customer.example"
        keyboardType="email-address"
        testID="relay-suppression-email"
        value={email}
        onChangeText={setEmail}
      />
      <StreamChoice chosen={stream} onChoose={setStream} />
      <PrimaryButton
        title="Block address"
        testID="relay-suppression-add"
        disabled={block.running || !email.trim()}
        onPress={block.run}
      />
      {loaded.data?.map((one, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: masked addresses can look the same.
        <BlockCard key={`${one.email} ${one.stream} ${index}`} block={one} onChanged={loaded.reload} />
      ))}
    </RelayScreen>
  );
}
