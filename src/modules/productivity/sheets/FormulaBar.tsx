import type { Ref } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { useStore } from 'zustand';

import { cellName } from '@/shared/workbook';
import { colors, spacing } from '@/theme/tokens';

import { rawAt, type SheetEditing } from './editing';

type Props = { ref: Ref<TextInput>; editing: SheetEditing; readOnly: boolean };

/** What the selected cell holds, to be read and changed. */
export function FormulaBar({ ref, editing, readOnly }: Props) {
  const state = useStore(editing.store);
  const name = cellName(state.place.row, state.place.column);
  return (
    <View style={styles.bar}>
      <Text style={styles.name}>{name}</Text>
      <TextInput
        ref={ref}
        accessibilityLabel={`Content of ${name}`}
        placeholder="fx"
        placeholderTextColor={colors.muted}
        autoCapitalize="none"
        autoCorrect={false}
        spellCheck={false}
        editable={!readOnly}
        value={state.typed ?? rawAt(state)}
        onFocus={editing.begin}
        onChangeText={editing.type}
        onBlur={editing.commit}
        onSubmitEditing={editing.commit}
        style={styles.field}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: colors.border,
    backgroundColor: colors.card,
  },
  name: { minWidth: 56, paddingHorizontal: spacing.md, fontSize: 14, fontWeight: '700', color: colors.muted },
  field: { flex: 1, minHeight: 44, paddingHorizontal: spacing.sm, fontSize: 16, color: colors.text },
});
