/*
 * Draws one theme preset as a card that can be tapped: a sample in the preset's own colours above
 * its label, font and radius. It keeps no state, so the parent decides which card is selected and
 * when taps count.
 */
import { Text, View } from 'react-native';

import { type FormThemePreset, onAccent } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { Muted } from '../kit';

type Props = { preset: FormThemePreset; selected: boolean; disabled: boolean; onPress: () => void };

/** A tap gives the form this theme. */
export function PresetCard({ preset: { label, theme }, selected, disabled, onPress }: Props) {
  const styles = useStyles();
  // These values come from the preset, not from the app's palette, so the sample looks the same in
  // each appearance of the app. A radius of 12 rounds the sample button by 12 and reads "radius
  // 12" below.
  const { accent, background, radius, font } = theme;
  return (
    <Tappable
      label={label}
      aria-selected={selected}
      disabled={disabled}
      onPress={onPress}
      style={[styles.card, selected && styles.selected]}
    >
      <View style={[styles.sample, { backgroundColor: background }]}>
        <Text style={[styles.submit, { color: onAccent(accent), backgroundColor: accent, borderRadius: radius }]}>
          Submit
        </Text>
      </View>
      <View style={styles.texts}>
        <Text style={styles.name}>{label}</Text>
        <Muted text={`${font} · radius ${radius}`} />
      </View>
    </Tappable>
  );
}

/**
 * The card's hidden overflow clips the sample to its rounded corners. The selected style must stay
 * after card in the style list, since it overrides the border's width and colour.
 */
const useStyles = paletteStyles((c) => ({
  card: { borderRadius: 16, borderWidth: 1, borderColor: c.line, backgroundColor: c.panel, overflow: 'hidden' },
  selected: { borderWidth: 2, borderColor: c.accent },
  sample: { height: 92, alignItems: 'flex-start', justifyContent: 'flex-end', padding: spacing.md },
  submit: {
    ...typography.label,
    fontWeight: '700',
    paddingVertical: spacing.sm,
    paddingHorizontal: spacing.lg,
    overflow: 'hidden',
  },
  texts: { gap: 2, padding: spacing.md },
  name: { ...typography.name, fontWeight: '700', color: c.text },
}));
