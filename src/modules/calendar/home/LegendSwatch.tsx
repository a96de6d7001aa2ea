import { StyleSheet, Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';

import type { EventTone } from '../events';
import { toneStyle } from './tones';

export function LegendSwatch({ tone, label }: { tone: EventTone; label: string }) {
  const palette = useCalPalette();
  const { color, ...box } = toneStyle(palette, tone);
  return (
    <View style={styles.row}>
      <View style={[styles.swatch, box]} />
      <Text style={{ ...typography.caption, color: palette.text2 }}>{label}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  swatch: { width: 12, height: 12, borderRadius: 3, borderWidth: 1 },
});
