import { StyleSheet, Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { QuietButton } from '@/ui/QuietButton';
import { Tappable } from '@/ui/Tappable';
import { useAppNavigation } from '@/ui/useAppNavigation';

import { CalendarBar } from '../CalendarBar';
import { useCalendarStore } from '../calendar.store';

type Props = {
  isNew: boolean;
  canSave: boolean;
  saving: boolean;
  busy: boolean;
  onMenu: () => void;
  onCancel: () => void;
  onSave: () => void;
};

/** The head of the editor, with the ways out of it. */
export function EditorBar({ isNew, canSave, saving, busy, onMenu, onCancel, onSave }: Props) {
  const styles = useStyles();
  const { goBack } = useAppNavigation();
  const back = `Back to ${useCalendarStore((s) => s.mode)}`;
  return (
    <>
      <CalendarBar subtitle={isNew ? 'New event' : 'Edit event'} onMenu={onMenu} />
      <View style={styles.row}>
        <Tappable label={back} disabled={busy} onPress={goBack} style={styles.back}>
          <Text numberOfLines={1} style={styles.backLabel}>
            ‹ {back}
          </Text>
        </Tappable>
        <QuietButton title="Cancel" disabled={busy} onPress={onCancel} />
        <AccentButton title="Save" compact disabled={!canSave || busy} loading={saving} onPress={onSave} />
      </View>
    </>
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
  backLabel: { fontSize: 15, fontWeight: '600', color: c.link },
}));
