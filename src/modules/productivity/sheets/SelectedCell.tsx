import { StyleSheet, Text } from 'react-native';
import { useStore } from 'zustand';

import { colors } from '@/theme/tokens';

import { cellStyles, lookOf } from './cellStyles';
import type { SheetEditing } from './editing';
import { CELL, ROW_HEAD } from './gridSize';

type Props = { editing: SheetEditing; text: string; color: string };

/** The cell that belongs to the formula bar. It lies over the grid and follows what is typed, while all other cells rest. */
export function SelectedCell({ editing, text, color }: Props) {
  const { row, column } = useStore(editing.store, (s) => s.place);
  const typed = useStore(editing.store, (s) => s.typed);
  const shown = typed ?? text;
  const place = { top: row * CELL.height, left: ROW_HEAD + column * CELL.width };
  return (
    <Text
      aria-hidden
      numberOfLines={1}
      style={[cellStyles.cell, styles.cell, lookOf(shown), place, { borderColor: color }]}
    >
      {shown}
    </Text>
  );
}

const styles = StyleSheet.create({
  cell: {
    position: 'absolute',
    borderWidth: 2,
    paddingHorizontal: 5,
    lineHeight: CELL.height - 4,
    backgroundColor: colors.card,
    pointerEvents: 'none',
  },
});
