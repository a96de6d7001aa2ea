import Plus from 'lucide-react-native/icons/plus';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';

import { sayAloud } from '@/platform/aloud/sayAloud';
import { colors, spacing } from '@/theme/tokens';
import { IconButton } from '@/ui/IconButton';
import { Tappable } from '@/ui/Tappable';

import type { SheetEditing } from './editing';

type Props = { editing: SheetEditing; readOnly: boolean; color: string };

export function SheetTabs({ editing, readOnly, color }: Props) {
  const { sheetOrder, sheets } = useStore(editing.store, (s) => s.workbook);
  const current = useStore(editing.store, (s) => s.sheetId);
  const { bottom } = useSafeAreaInsets();
  const add = () => {
    editing.addSheet();
    sayAloud('Sheet added');
  };
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.bar}
      contentContainerStyle={[styles.tabs, { paddingBottom: bottom }]}
    >
      <View role="tablist" style={styles.row}>
        {[...new Set(sheetOrder)].map((id) => {
          const name = sheets[id]?.name ?? id;
          const isCurrent = id === current;
          return (
            <Tappable
              key={id}
              label={name}
              role="tab"
              aria-selected={isCurrent}
              onPress={() => editing.openSheet(id)}
              style={[styles.tab, isCurrent && styles.current]}
            >
              <Text style={[styles.name, isCurrent && { fontWeight: '700', color }]}>{name}</Text>
            </Tappable>
          );
        })}
      </View>
      {!readOnly && <IconButton icon={Plus} label="Add sheet" color={color} onPress={add} />}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexGrow: 0,
    flexShrink: 0,
    borderTopWidth: 1,
    borderColor: colors.border,
    backgroundColor: colors.background,
  },
  tabs: { alignItems: 'center', paddingHorizontal: spacing.sm },
  row: { flexDirection: 'row' },
  tab: { justifyContent: 'center', minHeight: 44, paddingHorizontal: spacing.lg },
  current: { backgroundColor: colors.card },
  name: { fontSize: 14, color: colors.muted },
});
