import { useNavigation } from '@react-navigation/native';
import { StyleSheet, Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { QuietButton } from '@/ui/QuietButton';
import { Tappable } from '@/ui/Tappable';

import { useCalendarStore } from '../calendar.store';
import type { CalendarScreenProps } from '../routes';

type Props = {
  canSave: boolean;
  saving: boolean;
  busy: boolean;
  onCancel: () => void;
  onSave: () => void;
};

/** The ways out of the editor. */
export function EditorBar({ canSave, saving, busy, onCancel, onSave }: Props) {
  const styles = useStyles();
  const { popToTop } = useNavigation<CalendarScreenProps<'EventEdit'>['navigation']>();
  const back = `Back to ${useCalendarStore((s) => s.mode)}`;
  return (
    <View style={styles.row}>
      <Tappable label={back} disabled={busy} onPress={() => popToTop()} style={styles.back}>
        <Text numberOfLines={1} style={styles.backLabel}>
          ‹ {back}
        </Text>
      </Tappable>
      <QuietButton title="Cancel" disabled={busy} onPress={onCancel} />
      <AccentButton title="Save" compact disabled={!canSave || busy} loading={saving} onPress={onSave} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: c.line,
  },
  back: { flex: 1, justifyContent: 'center', minHeight: 44 },
  backLabel: { ...typography.text, fontWeight: '600', color: c.link },
}));
