import Check from 'lucide-react-native/icons/check';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { PlainField } from '@/ui/forms/PlainField';
import { Icon } from '@/ui/Icon';
import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';

import { IfStep } from './IfStep';
import { Notice } from './kit';
import { canSave, lacksCondition } from './ruleDraft';
import { Sentence } from './Sentence';
import { ThenStep } from './ThenStep';
import type { RuleBuilding } from './useRuleBuilder';
import { WhenStep } from './WhenStep';

/** Writes a rule in three steps, which together read as a sentence. */
export function RuleBuilder(builder: RuleBuilding) {
  const { muted, text2 } = useCalPalette();
  const { edited, draft, notice, change, onSave } = builder;
  const next = (
    <View style={{ alignItems: 'center' }}>
      <Icon icon={ChevronDown} color={muted} />
    </View>
  );
  return (
    <Panel>
      <Kicker text={edited ? 'Edit rule' : 'New rule'} />
      <PlainField
        accessibilityLabel="Rule name"
        placeholder="Name this rule"
        autoCapitalize="sentences"
        testID="automation-name"
        style={{ fontSize: 22, fontWeight: '700' }}
        value={draft.name}
        onChangeText={(name) => change({ name })}
      />
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: spacing.md }}>
        <AccentButton
          compact
          icon={Check}
          title={onSave.running ? 'Saving…' : 'Save rule'}
          testID="automation-save"
          disabled={!canSave(draft)}
          loading={onSave.running}
          onPress={onSave.run}
        />
        {lacksCondition(draft) && (
          <Text style={{ ...typography.note, flex: 1, color: text2 }}>Fill in every condition, or turn IF off.</Text>
        )}
      </View>
      <WhenStep {...builder} />
      {next}
      <IfStep {...builder} />
      {next}
      <ThenStep {...builder} />
      <Sentence draft={draft} />
      {notice && <Notice text={notice} />}
    </Panel>
  );
}
