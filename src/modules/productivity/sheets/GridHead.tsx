import { StyleSheet, Text, View } from 'react-native';

import { colLabel } from '@/shared/workbook';

import { cellStyles, currentHead } from './cellStyles';
import { ROW_HEAD } from './gridSize';

type Props = { columns: number; current: number; color: string };

export const GridHead = ({ columns, current, color }: Props) => (
  <View role="row" style={styles.row}>
    <View style={[cellStyles.head, styles.corner]} />
    {Array.from({ length: columns }, (_, column) => (
      <View
        // biome-ignore lint/suspicious/noArrayIndexKey: a column is its number.
        key={column}
        role="columnheader"
        style={[cellStyles.head, column === current && currentHead(color)]}
      >
        <Text style={cellStyles.headText}>{colLabel(column)}</Text>
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  corner: { width: ROW_HEAD },
});
