import Mail from 'lucide-react-native/icons/mail';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { ofWish } from '@/api/goesOnFrom';
import type { Objective } from '@/shared/goals';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { KickerField } from '@/ui/forms/KickerField';
import { useTypedText } from '@/ui/forms/useTypedText';
import { Icon } from '@/ui/Icon';
import { useAction } from '@/ui/loading/useAction';

import { FormDialog } from './FormDialog';

type Props = { goal: Objective; onClose: () => void; onDone: () => void };

/** Takes a note on how a goal is going. */
export function CheckinDialog({ goal, onClose, onDone }: Props) {
  const styles = useStyles();
  const { tones } = useCalPalette();
  const [text, setText, wish] = useTypedText(`check-in on ${goal.id}`);
  const note = text.trim();
  const onSave = useAction(async () => {
    if (!note) return;
    await apiClient.addGoalCheckin(goal.id, ofWish(wish, { note, krId: null, value: null }));
    onDone();
  }, 'Could not save check-in');
  return (
    <FormDialog
      title="Check in"
      typed={text}
      action="Save check-in"
      isReady={note !== ''}
      onAct={onSave}
      onClose={onClose}
    >
      <Text style={styles.text}>
        On <Text style={styles.strong}>{goal.title}</Text>
      </Text>
      <KickerField
        autoFocus
        multiline
        label="How is it going?"
        placeholder="A short note for the team"
        style={styles.note}
        value={text}
        onChangeText={setText}
      />
      <View style={styles.banner}>
        <Icon icon={Mail} color={tones.note.fg} size={18} />
        <Text style={styles.quiet}>
          Check-ins are notes on the goal. <Text style={styles.strong}>They don’t email anyone.</Text>
        </Text>
      </View>
    </FormDialog>
  );
}

const useStyles = paletteStyles((c) => ({
  text: { ...typography.subtitle, color: c.text2 },
  strong: { fontWeight: '700', color: c.text },
  note: { minHeight: 96 },
  banner: {
    flexDirection: 'row',
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.tones.note.line,
    backgroundColor: c.tones.note.bg,
  },
  quiet: { ...typography.note, flex: 1, lineHeight: 18, color: c.text2 },
}));
