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
  fontScale: number;
  editing: SheetEditing;
};

export const GridRow = ({ row, columns, sheetId, textAt, color, ...cell }: Props) => (
  <View role="row" style={styles.row}>
    <View role="rowheader" style={[cellStyles.head, styles.head, color && currentHead(color)]}>
      <Text style={cellStyles.headText}>{row + 1}</Text>
    </View>
    {Array.from({ length: columns }, (_, column) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a column is its number.
      <Cell key={column} row={row} column={column} text={textAt(sheetId, row, column)} {...cell} />
    ))}
  </View>
);

type CellProps = Pick<Props, 'row' | 'fontScale' | 'editing'> & { column: number; text: string };

/** A component of its own, so that the compiler keeps a cell as it is while others change. */
const Cell = ({ row, column, text, fontScale, editing }: CellProps) => (
  <Pressable
    role="cell"
    accessibilityLabel={[cellName(row, column), text].filter(Boolean).join(', ')}
    onPress={() => editing.press({ row, column })}
    onLongPress={() => editing.hold({ row, column })}
    style={cellStyles.cell}
    {...cellKeys}
  >
    <Text numberOfLines={1} style={[cellStyles.text, lookOf(text, fontScale)]}>
      {text}
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  head: { width: ROW_HEAD },
});
