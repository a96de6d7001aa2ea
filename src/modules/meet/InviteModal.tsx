import UserPlus from 'lucide-react-native/icons/user-plus';
import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import { useAuthStore } from '@/session/auth.store';
import type { InviteMeet } from '@/shared/requests';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { alert } from '@/ui/dialogs';
import { Icon } from '@/ui/Icon';
import { PlainField } from '@/ui/PlainField';
import { SearchField } from '@/ui/SearchField';
import { Sheet } from '@/ui/Sheet';
import { Tappable } from '@/ui/Tappable';
import { useLoaded } from '@/ui/useLoaded';

import { BrandButton } from './BrandButton';
import { inviteSummary, matchingMembers } from './room';

type Props = {
  roomId: string;
  /** The search stays when the sheet is opened again. */
  query: string;
  onQuery: (query: string) => void;
  onClose: () => void;
};

/** Invites colleagues with a tap, and others by their address. */
export function InviteModal({ roomId, query, onQuery, onClose }: Props) {
  const styles = useStyles();
  const { muted } = useCalPalette();
  const userId = useAuthStore((s) => s.user?.id);
  const [email, setEmail] = useState('');
  const directory = useLoaded(['members'], () => apiClient.listDirectoryMembers(), '');
  const others = (directory.data ?? []).filter(({ id }) => id !== userId);

  const invite = async (people: InviteMeet) => {
    try {
      const result = await apiClient.inviteToMeet(roomId, people);
      alert('Invites sent', inviteSummary(result));
      onClose();
    } catch (failure) {
      alert('Invite failed', getApiErrorMessage(failure, 'Could not send invites.'));
    }
  };
  const send = () => email.includes('@') && void invite({ emails: [email.trim()] });

  return (
    <Sheet title="Invite" tall typed={email} onClose={onClose}>
      <View style={styles.search}>
        <SearchField placeholder="Search people" value={query} onChange={onQuery} />
      </View>
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.list}>
        {matchingMembers(others, query).map((member) => (
          <Tappable
            key={member.id}
            label={`Invite ${member.fullName || member.email}`}
            onPress={() => invite({ userIds: [member.id] })}
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          >
            <View style={styles.texts}>
              <Text numberOfLines={1} style={styles.name}>
                {member.fullName || member.email}
              </Text>
              {member.fullName && (
                <Text numberOfLines={1} style={styles.email}>
                  {member.email}
                </Text>
              )}
            </View>
            <Icon icon={UserPlus} color={muted} />
          </Tappable>
        ))}
      </ScrollView>
      <View style={styles.foot}>
        <View style={styles.texts}>
          <PlainField
            accessibilityLabel="Email address"
            placeholder="name@example.com"
            keyboardType="email-address"
            value={email}
            onChangeText={setEmail}
          />
        </View>
        <BrandButton title="Send" onPress={send} />
      </View>
    </Sheet>
  );
}

const useStyles = paletteStyles((c) => ({
  search: { padding: spacing.lg, paddingBottom: spacing.sm },
  list: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 60, paddingHorizontal: spacing.xl, gap: spacing.md },
  pressed: { backgroundColor: c.sel },
  texts: { flex: 1, minWidth: 0 },
  name: { fontSize: 16, fontWeight: '600', color: c.text },
  email: { fontSize: 13, color: c.text2 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, padding: spacing.lg },
}));
