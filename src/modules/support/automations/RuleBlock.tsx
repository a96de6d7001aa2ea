/*
 * Shows one automation rule with its state, its steps and the buttons that switch or delete it.
 * Both buttons send their request first and then await onChanged, through which the owner can
 * fetch the rules again. The block keeps no copy of the rule, so its pill changes when a new rule
 * prop arrives and not on the tap itself. The two actions lock each other's button and share one
 * error line.
 */
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { ifThere } from '@/api/errors';
import { havingSeen } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { SupportAutomation } from '@/shared/support';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { together, useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { Pill } from '@/ui/Pill';
import { SideBySide } from '@/ui/SideBySide';

import { statusTone } from '../tones';
import { RuleSteps } from './RuleSteps';

type Props = { rule: SupportAutomation; disabled: boolean; onChanged: () => unknown };

export function RuleBlock({ rule, disabled, onChanged }: Props) {
  const { id, name, enabled } = rule;
  const styles = useStyles();
  const { dark, sel, text2 } = useCalPalette();
  // An enabled rule borrows the colours of an open ticket, a disabled one takes neutral colours of
  // the palette.
  const { bg, fg } = enabled ? statusTone('open', dark) : { bg: sel, fg: text2 };
  const toggle = useAction(async () => {
    // Asks for the opposite of what is on screen: a rule shown as On is sent enabled: false.
    await apiClient.updateSupportAutomation(id, havingSeen(rule, { enabled: !enabled }));
    // Awaited, so the buttons stay locked until the owner is done; a second tap before that would
    // work from the old rule.
    await onChanged();
  }, 'Update failed');
  const remove = useAction(async () => {
    // A failure that ifThere lets pass counts as deleted, so the announcement and the reload still
    // follow. One that it throws again skips both.
    await apiClient.deleteSupportAutomation(rule.id, rule).catch(ifThere);
    sayAloud(`${name} deleted`);
    await onChanged();
  }, 'Delete failed');
  const isBusy = disabled || toggle.running || remove.running;
  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <Text style={styles.name}>{name}</Text>
        <Pill text={enabled ? 'On' : 'Off'} background={bg} color={fg} />
      </View>
      <RuleSteps rule={rule} />
      <ErrorLine text={together(toggle, remove).error} />
      <SideBySide>
        <OutlineButton title={enabled ? 'Disable' : 'Enable'} of={name} disabled={isBusy} onPress={toggle.run} />
        <OutlineButton danger title="Delete" of={name} disabled={isBusy} onPress={remove.run} />
      </SideBySide>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  block: { gap: spacing.sm, paddingTop: spacing.lg, borderTopWidth: 1, borderTopColor: c.line },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { ...typography.name, flex: 1, fontWeight: '700', color: c.text },
}));
