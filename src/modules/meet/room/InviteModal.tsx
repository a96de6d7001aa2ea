import UserPlus from 'lucide-react-native/icons/user-plus';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { apiClient } from '@/api/client';
import { useAuthStore } from '@/session/auth.store';
import type { InviteMeet } from '@/shared/requests';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing } from '@/theme/tokens';
import { alert } from '@/ui/dialogs/dialogs';
import { Sheet } from '@/ui/dialogs/Sheet';
import { PlainField } from '@/ui/forms/PlainField';
import { Icon } from '@/ui/Icon';
import { PeopleList } from '@/ui/lists/PeopleList';
import { useMembers } from '@/ui/lists/useMembers';
import { useAction } from '@/ui/loading/useAction';

import { BrandButton } from './BrandButton';
import { inviteSummary } from './room';

type Props = {
  roomId: string;
  /** The search, which stays when the sheet is opened again. */
  query: string;
  onQuery: (query: string) => void;
  onClose: () => void;
};

/** Invites colleagues with a tap, and others by their address. */
export function InviteModal({ roomId, query, onQuery, onClose }: Props) {
  const { muted } = useCalPalette();
  const userId = useAuthStore((s) => s.user?.id);
  const [email, setEmail] = useState('');
  const directory = useMembers();
  const others = (directory.data ?? []).filter(({ id }) => id !== userId);

  const invite = useAction(
    async (people: InviteMeet) => {
      alert('Invites sent', inviteSummary(await apiClient.inviteToMeet(roomId, people)));
      onClose();
    },
    'Could not send invites.',
    { alert: 'Invite failed' },
  );
  const send = () => email.includes('@') && void invite.run({ emails: [email.trim()] });

  return (
    <Sheet title="Invite" tall typed={email} onClose={onClose}>
      <View style={styles.list}>
        <PeopleList
          people={others}
          verb="Invite"
          disabled={invite.running}
          search={[query, onQuery]}
          onPick={({ id }) => invite.run({ userIds: [id] })}
          renderEnd={() => <Icon icon={UserPlus} color={muted} />}
        />
      </View>
      <View style={styles.foot}>
        <View style={styles.texts}>
          <PlainField
            accessibilityLabel="Email address"
            placeholder="name@example.com"
            keyboardType="email-address"
            value={email}
            onChangeText={setEmail}
            onSubmitEditing={send}
          />
        </View>
        <BrandButton title="Send" onPress={send} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  texts: { flex: 1 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, padding: spacing.lg },
});
