import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { Text, View } from 'react-native';

import type { AutomationTemplate } from '@/shared/automation';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { GoldButton } from '@/ui/GoldButton';
import { Heading } from '@/ui/Heading';
import { Icon } from '@/ui/Icon';
import { Panel } from '@/ui/Panel';
import { QuietButton } from '@/ui/QuietButton';
import { useWordRoom } from '@/ui/useWordRoom';

import { actionsChipLabel, templateIfLabel, triggerChipLabel } from './sentences';

type Props = { template: AutomationTemplate; isChosen: boolean; onChoose: () => void };

export function TemplateCard({ template, isChosen, onChoose }: Props) {
  const styles = useStyles();
  const { muted, link, tones } = useCalPalette();
  const { key, name, description, rule } = template;
  const next = <Icon icon={ChevronRight} color={muted} size={14} />;
  const testID = `automation-template-${key}`;
  return (
    <Panel>
      <Heading text={name} />
      <Text style={styles.text}>{description}</Text>
      <View style={styles.steps}>
        <MiniChip kicker="WHEN" label={triggerChipLabel(rule.trigger)} color={tones.new.fg} />
        {next}
        <MiniChip kicker="IF" label={templateIfLabel(template)} color={link} />
        {next}
        <MiniChip kicker="THEN" label={actionsChipLabel(rule.actions)} color={tones.good.fg} />
      </View>
      {isChosen ? (
        <GoldButton title="Will create this rule" of={name} testID={testID} onPress={onChoose} />
      ) : (
        <QuietButton narrow title="Use template" of={name} testID={testID} onPress={onChoose} />
      )}
    </Panel>
  );
}

function MiniChip({ kicker, label, color }: { kicker: string; label: string; color: string }) {
  const styles = useStyles();
  return (
    <View style={[styles.chip, useWordRoom(66)]}>
      <Text style={[styles.kicker, { color }]}>{kicker}</Text>
      <Text numberOfLines={3} style={styles.label}>
        {label}
      </Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  text: { ...typography.subtitle, color: c.text2 },
  steps: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 2 },
  chip: {
    alignSelf: 'stretch',
    padding: spacing.sm,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.raised,
  },
  kicker: { fontSize: 10, fontWeight: '700', letterSpacing: 0.6 },
  label: { ...typography.caption, color: c.text },
}));
