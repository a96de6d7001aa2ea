import { DrawerActions, useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Overlay } from '@/ui/dialogs/Overlay';
import { Heading } from '@/ui/Heading';
import { Icon, type IconShape } from '@/ui/Icon';
import { Kicker } from '@/ui/Kicker';
import { Tappable } from '@/ui/Tappable';

type Entry = {
  label: string;
  icon?: IconShape;
  /** A number at the end of the row, as soon as it is known. */
  count?: number;
  isCurrent?: boolean;
  onPress: () => void;
  testID?: string;
};

type Props = {
  title: string;
  closeLabel?: string;
  onClose: () => void;
  /** What stands under the title, such as the button for something new. What it does also closes the menu. */
  children?: ReactNode;
  groups: { title?: string; entries: Entry[] }[];
  /** What stands at the lower edge, where there is room. */
  foot?: ReactNode;
};

/** A module's own menu, which slides over its screens from the left. Its last entry opens the drawer of all modules. */
export function SideMenu({ title, closeLabel = 'Close menu', onClose, children, groups, foot }: Props) {
  const styles = useStyles();
  const navigation = useNavigation();
  const { top, bottom } = useSafeAreaInsets();
  const closing = (act: () => void) => () => {
    onClose();
    act();
  };
  return (
    <Overlay title={title} onBack={onClose} onBackdrop={onClose} closeLabel={closeLabel}>
      <View style={[styles.panel, { paddingTop: top + 18, paddingBottom: Math.max(bottom, 16) }]}>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
          <Heading text={title} style={styles.title} />
          {children}
          {groups.map((group, index) => (
            <View key={group.title ?? index} style={styles.group}>
              {group.title && (
                <View style={styles.kicker}>
                  <Kicker text={group.title} />
                </View>
              )}
              {group.entries.map((entry) => (
                <EntryRow key={entry.label} {...entry} onPress={closing(entry.onPress)} />
              ))}
            </View>
          ))}
          <Tappable
            label="Open menu"
            testID="open-menu"
            onPress={closing(() => navigation.dispatch(DrawerActions.openDrawer()))}
            style={styles.row}
          >
            <Text style={styles.apps}>All apps</Text>
          </Tappable>
          {foot && <View style={styles.foot}>{foot}</View>}
        </ScrollView>
      </View>
    </Overlay>
  );
}

function EntryRow({ label, icon, count, isCurrent = false, onPress, testID }: Entry) {
  const styles = useStyles();
  const { accent, text2 } = useCalPalette();
  return (
    <Tappable
      label={label}
      testID={testID}
      aria-selected={isCurrent}
      onPress={onPress}
      style={[styles.row, isCurrent && styles.current]}
    >
      {icon && <Icon icon={icon} color={isCurrent ? accent : text2} size={18} />}
      <Text numberOfLines={1} style={[styles.label, isCurrent && styles.currentLabel]}>
        {label}
      </Text>
      {count !== undefined && <Text style={styles.count}>{count}</Text>}
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  panel: { flex: 1, width: '86%', maxWidth: 340, paddingHorizontal: spacing.lg, backgroundColor: c.nav },
  content: { flexGrow: 1, gap: spacing.md },
  // On a low screen the foot follows the entries, and hides none of them.
  foot: { marginTop: 'auto' },
  title: { ...typography.title, color: c.text },
  group: { gap: 2 },
  kicker: { paddingHorizontal: spacing.md, paddingVertical: spacing.sm },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 46,
    paddingHorizontal: spacing.md,
    borderRadius: 10,
  },
  label: { ...typography.body, flex: 1, fontWeight: '500', color: c.text2 },
  current: { backgroundColor: c.sel },
  currentLabel: { fontWeight: '700', color: c.text },
  count: { ...typography.caption, fontVariant: ['tabular-nums'], color: c.muted },
  apps: { ...typography.name, color: c.link },
}));
