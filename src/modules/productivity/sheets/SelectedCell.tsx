import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';

import { colors } from '@/theme/tokens';

import { cellStyles, lookOf } from './cellStyles';
import type { SheetEditing } from './editing';
import { CELL, ROW_HEAD } from './gridSize';

type Props = { editing: SheetEditing; text: string; color: string; fontScale: number };

/** The cell that belongs to the formula bar. It lies over the grid and follows what is typed, while all other cells rest. */
export function SelectedCell({ editing, text, color, fontScale }: Props) {
  const { row, column } = useStore(editing.store, (s) => s.place);
  const typed = useStore(editing.store, (s) => s.typed);
  const shown = typed ?? text;
  const place = { top: row * CELL.height, left: ROW_HEAD + column * CELL.width };
  return (
    <View aria-hidden style={[cellStyles.cell, styles.cell, place, { borderColor: color }]}>
      <Text numberOfLines={1} style={[cellStyles.text, lookOf(shown, fontScale)]}>
        {shown}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  cell: {
    position: 'absolute',
    borderWidth: 2,
    paddingHorizontal: 5,
    backgroundColor: colors.card,
    pointerEvents: 'none',
  },
});
