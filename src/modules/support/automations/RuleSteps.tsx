/*
 * Lays out a rule as three labelled rows, WHEN, IF and THEN. The words come from the sentence
 * helpers and the colours from the palette, so the code here just pairs them. It needs no more
 * than the event, conditions and actions, which lets a template without an id be shown like a
 * stored rule.
 */
import { Text, View } from 'react-native';

import type { SupportAutomation } from '@/shared/support';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

import { ifLabel, thenLabel, whenLabel } from './sentences';

/** What a rule waits for, which tickets it means and what it does with them. */
export const RuleSteps = ({ rule }: { rule: Pick<SupportAutomation, 'onEvent' | 'conditions' | 'actions'> }) => (
  <>
    <Step kicker="WHEN" text={whenLabel(rule.onEvent)} />
    <Step kicker="IF" text={ifLabel(rule)} />
    <Step kicker="THEN" text={thenLabel(rule)} />
  </>
);

/**
 * Holds names of palette tones and not colours, so the kickers follow the theme. Its keys also
 * serve as the type of kicker.
 */
const STEP_TONES = { WHEN: 'new', IF: 'quiet', THEN: 'open' } as const;

function Step({ kicker, text }: { kicker: keyof typeof STEP_TONES; text: string }) {
  const styles = useStyles();
  const { tones } = useCalPalette();
  return (
    <View style={styles.step}>
      <Text style={[styles.kicker, { color: tones[STEP_TONES[kicker]].fg }]}>{kicker}</Text>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

/**
 * The kicker's minimum width starts the three texts in one column, and flexShrink 0 keeps a long
 * text from squeezing it.
 */
const useStyles = paletteStyles((c) => ({
  step: { flexDirection: 'row', alignItems: 'baseline', padding: spacing.md, borderRadius: 10, backgroundColor: c.bg },
  kicker: { flexShrink: 0, minWidth: 52, paddingRight: 6, fontSize: 12, fontWeight: '700' },
  text: { ...typography.detail, flex: 1, lineHeight: 20, color: c.text },
}));
