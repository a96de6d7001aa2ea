import { Text, View } from 'react-native';

import { getApiErrorMessage } from '@/api/errors';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { alert, confirm } from '@/ui/dialogs';
import { QuietButton } from '@/ui/QuietButton';
import { Tappable } from '@/ui/Tappable';

import { useChatStore } from './chat.store';

export function MorePeople({ onPress }: { onPress: () => void }) {
  const styles = useStyles();
  return (
    <Tappable label="Need more people?" onPress={onPress} style={styles.box}>
      <Text style={styles.title}>Need more people?</Text>
      <Text style={styles.text}>Start a group chat from the + button next to Chat.</Text>
    </Tappable>
  );
}

export function LeaveButton({ spaceId, onLeft }: { spaceId: string; onLeft: () => void }) {
  const styles = useStyles();
  const leaveSpace = useChatStore((s) => s.leaveSpace);
  const leave = async () => {
    const message = 'You will need to be re-added to rejoin.';
    if (!(await confirm({ title: 'Leave chat?', message, action: 'Leave' }))) return;
    try {
      await leaveSpace(spaceId);
      onLeft();
    } catch (failure) {
      alert('Error', getApiErrorMessage(failure));
    }
  };
  return (
    <View style={styles.leave}>
      <QuietButton title="Leave chat" danger onPress={leave} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  box: {
    gap: 2,
    margin: spacing.lg,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: c.dash,
  },
  title: { fontSize: 15, fontWeight: '700', color: c.text },
  text: { fontSize: 14, lineHeight: 20, color: c.text2 },
  leave: { padding: spacing.lg },
}));
