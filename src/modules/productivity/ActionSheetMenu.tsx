import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { menuKeys } from '@/platform/keys/arrowKeys';
import { colors, spacing } from '@/theme/tokens';
import { Overlay } from '@/ui/dialogs/Overlay';
import { Heading } from '@/ui/Heading';
import { Tappable } from '@/ui/Tappable';

import { ActionRow, type ActionSheetItem } from './ActionRow';

type Props = {
  visible: boolean;
  title: string;
  subtitle?: string;
  items: ActionSheetItem[];
  onClose: () => void;
  /** The colour of the icons. */
  primaryColor?: string;
};

/** What can be done with the file in an editor. Like a sheet of paper, it is light in both appearances. */
export function ActionSheetMenu({ visible, title, subtitle, items, onClose, primaryColor = colors.primary }: Props) {
  const { bottom } = useSafeAreaInsets();
  if (!visible) return null;
  const run = ({ onPress }: ActionSheetItem) => {
    onClose();
    setTimeout(onPress, 50); // The sheet first gives the focus back that the next screen wants.
  };
  return (
    <Overlay title={title} onBack={onClose} onBackdrop={onClose} closeLabel="Dismiss menu">
      <View style={[styles.sheet, { paddingBottom: Math.max(bottom, 16) }]}>
        <View style={styles.handle} />
        <Heading text={title} numberOfLines={1} style={styles.title} />
        {subtitle && (
          <Text numberOfLines={2} style={styles.subtitle}>
            {subtitle}
          </Text>
        )}
        <ScrollView role="menu" {...menuKeys} keyboardShouldPersistTaps="handled" style={styles.rows}>
          {items.map((item) => (
            <ActionRow key={item.id} item={item} primaryColor={primaryColor} onPress={() => run(item)} />
          ))}
        </ScrollView>
        <Tappable label="Cancel" onPress={onClose} style={styles.cancel}>
          <Text style={styles.cancelLabel}>Cancel</Text>
        </Tappable>
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  sheet: {
    maxHeight: '85%',
    marginTop: 'auto',
    paddingHorizontal: spacing.lg,
    paddingTop: spacing.sm,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: colors.card,
  },
  handle: { alignSelf: 'center', width: 36, height: 4, borderRadius: 2, backgroundColor: colors.border },
  title: { flexShrink: 0, marginTop: spacing.md, fontSize: 17, fontWeight: '700', color: colors.text },
  subtitle: { flexShrink: 0, fontSize: 13, color: colors.muted },
  rows: { flexGrow: 0, marginVertical: spacing.sm },
  cancel: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 48,
    borderRadius: 12,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
    backgroundColor: colors.background,
  },
  cancelLabel: { fontSize: 16, fontWeight: '600', color: colors.text },
});
