import { View } from 'react-native';

import { apiClient } from '@/api/client';
import { spacing } from '@/theme/tokens';
import { EmptyText } from '@/ui/lists/EmptyText';
import { ListFrame } from '@/ui/lists/ListFrame';
import { useLoaded } from '@/ui/loading/useLoaded';

import { recipientOf, subjectOf } from './format';
import { ItemText, RelayScreen } from './kit';

export function RelayActivityScreen() {
  const loaded = useLoaded(['relay', 'activity'], apiClient.relayActivity, 'Could not load activity');
  return (
    <RelayScreen page="Activity" fills>
      <ListFrame
        loaded={loaded}
        retry="Retry"
        items={loaded.data ?? []}
        renderItem={(message) => (
          <View style={{ paddingHorizontal: spacing.lg, paddingVertical: spacing.md }}>
            <ItemText title={subjectOf(message)} subtitle={recipientOf(message)} meta={message.status} />
          </View>
        )}
        empty={<EmptyText text="No messages yet." />}
      />
    </RelayScreen>
  );
}
