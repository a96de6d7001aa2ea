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

const STEP_COLORS = {
  WHEN: { light: '#035E8C', dark: '#5CC8F5' },
  IF: { light: '#475070', dark: '#B5BED8' },
  THEN: { light: '#3B6600', dark: '#A8DB3A' },
};

function Step({ kicker, text }: { kicker: keyof typeof STEP_COLORS; text: string }) {
  const styles = useStyles();
  const { dark } = useCalPalette();
  return (
    <View style={styles.step}>
      <Text style={[styles.kicker, { color: STEP_COLORS[kicker][dark ? 'dark' : 'light'] }]}>{kicker}</Text>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  step: { flexDirection: 'row', alignItems: 'baseline', padding: spacing.md, borderRadius: 10, backgroundColor: c.bg },
  kicker: { flexShrink: 0, width: 52, fontSize: 12, fontWeight: '700' },
  text: { ...typography.detail, flex: 1, lineHeight: 20, color: c.text },
}));
