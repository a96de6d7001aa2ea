import { type RefObject, useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, Text, type TextInput, View } from 'react-native';
import { useStore } from 'zustand';

import { cellKeys, gridKeys } from '@/platform/keys/gridKeys';
import { keepsFocus } from '@/platform/keys/keepFocus';
import { useFontScale } from '@/platform/useFontScale';
import { colors } from '@/theme/tokens';

import { KEPT } from '../formulas/calculate';
import type { SheetEditing } from './editing';
import { GridHead } from './GridHead';
import { GridRow } from './GridRow';
import { CELL, gridSize, ROW_HEAD } from './gridSize';
import { SelectedCell } from './SelectedCell';
import { useCalculation } from './useCalculation';

/** Remarks about the selected cell. */
const NOTES = { kept: KEPT, list: 'A list. Formulas that read this cell get its first value.' };

type Props = {
  editing: SheetEditing;
  /** The field for the selected cell. */
  content: RefObject<TextInput | null>;
  color: string;
};

/** The sheet in front. Its letters stay in place while the rows scroll, and all of it scrolls sideways. */
export function SheetGrid({ editing, content, color }: Props) {
  const workbook = useStore(editing.store, (s) => s.workbook);
  const sheetId = useStore(editing.store, (s) => s.sheetId);
  const place = useStore(editing.store, (s) => s.place);
  const { textAt, noteAt } = useCalculation(workbook);
  const fontScale = useFontScale();
  const across = useRef<ScrollView>(null);
  const down = useRef<ScrollView>(null);
  useEffect(() => {
    if (!sheetId) return;
    for (const scroller of [across, down]) scroller.current?.scrollTo({ x: 0, y: 0, animated: false });
  }, [sheetId]); // Another sheet begins at its first cell.
  const sheet = workbook.sheets[sheetId];
  if (!sheet) return null;
  const { rows, columns, isCut } = gridSize(sheet, place);
  const note = noteAt(sheetId, place.row, place.column);
  return (
    <>
      <ScrollView
        ref={across}
        horizontal
        bounces={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.frame}
        {...cellKeys}
      >
        <View
          role="table"
          accessibilityLabel={sheet.name}
          style={{ width: ROW_HEAD + columns * CELL.width }}
          {...keepsFocus}
          {...gridKeys(place, content)}
        >
          <GridHead columns={columns} current={place.column} color={color} />
          <ScrollView role="rowgroup" ref={down} bounces={false} keyboardShouldPersistTaps="handled" {...cellKeys}>
            {Array.from({ length: rows }, (_, row) => (
              <GridRow
                // biome-ignore lint/suspicious/noArrayIndexKey: a row is its number.
                key={row}
                row={row}
                columns={columns}
                sheetId={sheetId}
                textAt={textAt}
                color={row === place.row ? color : undefined}
                fontScale={fontScale}
                editing={editing}
              />
            ))}
            <SelectedCell
              editing={editing}
              text={textAt(sheetId, place.row, place.column)}
              color={color}
              fontScale={fontScale}
            />
            {isCut && <Text style={styles.note}>This sheet goes on. What is not shown here is kept and counts.</Text>}
          </ScrollView>
        </View>
      </ScrollView>
      {note && (
        <Text role="note" style={styles.note}>
          {NOTES[note]}
        </Text>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  frame: { backgroundColor: colors.card },
  note: { padding: 12, fontSize: 13, color: colors.muted },
});
