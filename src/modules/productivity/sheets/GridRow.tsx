import { Pressable, StyleSheet, Text, View } from 'react-native';

import { cellKeys } from '@/platform/keys/gridKeys';
import { cellName } from '@/shared/workbook';

import type { At } from '../formulas/ranges';
import { cellStyles, currentHead, lookOf } from './cellStyles';
import type { SheetEditing } from './editing';
import { ROW_HEAD } from './gridSize';

type Props = {
  row: number;
  columns: number;
  sheetId: string;
  textAt: At<string>;
  /** The colour of the row in which the selected cell lies. */
  color?: string;
  editing: SheetEditing;
};

export const GridRow = ({ row, columns, sheetId, textAt, color, editing }: Props) => (
  <View role="row" style={styles.row}>
    <Text role="rowheader" style={[cellStyles.head, styles.head, color && currentHead(color)]}>
      {row + 1}
    </Text>
    {Array.from({ length: columns }, (_, column) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a column is its number.
      <Cell key={column} row={row} column={column} text={textAt(sheetId, row, column)} editing={editing} />
    ))}
  </View>
);

type CellProps = { row: number; column: number; text: string; editing: SheetEditing };

/** A component of its own, so that the compiler keeps a cell as it is while others change. */
const Cell = ({ row, column, text, editing }: CellProps) => (
  <Pressable
    role="cell"
    accessibilityLabel={[cellName(row, column), text].filter(Boolean).join(', ')}
    onPress={() => editing.press({ row, column })}
    onLongPress={() => editing.hold({ row, column })}
    {...cellKeys}
  >
    <Text numberOfLines={1} style={[cellStyles.cell, lookOf(text)]}>
      {text}
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  head: { width: ROW_HEAD },
});
