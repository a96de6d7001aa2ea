/*
 * Offers a ready-made triage rule that can be added as it stands or under a typed name. Both ways
 * run the same create action, which sends the template's steps with the chosen name and switches
 * the rule on. After a success the form is cleared and closed, the addition is announced and
 * onCreated is awaited. After a failed request none of that happens, so the typed name is still
 * there for another try.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { keysGoTo } from '@/platform/keys/keysGoOn';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { GoldButton } from '@/ui/GoldButton';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { Pill } from '@/ui/Pill';
import { SideBySide } from '@/ui/SideBySide';

import { noteColors } from '../tones';
import { RuleSteps } from './RuleSteps';

/**
 * The same object is shown by RuleSteps and sent by create, so what is read is what is added. The
 * two as const keep 'create' and 'high' from widening to string.
 */
const TEMPLATE = {
  name: 'Triage new tickets',
  onEvent: 'create' as const,
  conditions: { unassigned: true },
  actions: { setPriority: 'high' as const, addTags: ['auto'] },
};

/** A rule that most help desks want, under its own name or another one. */
export function RuleTemplate({ onCreated }: { onCreated: () => unknown }) {
  const styles = useStyles();
  const { tag, fg } = noteColors(useCalPalette().dark);
  // Closing the name field does not clear the form, so a half-typed name is back when the field is
  // opened again.
  const [isNaming, setNaming] = useState(false);
  const form = useForm({ name: '' });
  useUnsaved({ ...form, isChanged: isNaming && form.isChanged }); // A form that is not in view needs no question.
  // The name comes in as an argument, which lets one action serve both buttons: the template's own
  // name from the first, the typed one from the second.
  const create = useAction(async (name: string) => {
    // name stands after the spread and so replaces the template's. With 'Night triage' the request
    // still carries the create event, the unassigned condition, high priority and the tag auto.
    await apiClient.createSupportAutomation({ ...TEMPLATE, name, enabled: true });
    // The form is cleared and closed before onCreated is awaited, so a slow reload does not leave
    // a finished form open.
    form.reset();
    setNaming(false);
    sayAloud('Added');
    await onCreated();
  }, 'Create failed');
  // Spaces alone trim to an empty string and keep 'Add rule' disabled, while ' Triage ' is sent as
  // 'Triage'.
  const typed = form.values.name.trim();
  return (
    <View style={styles.template}>
      <View style={styles.head}>
        <Pill text="Template" background={tag} color={fg} />
        <Text style={styles.name}>{TEMPLATE.name}</Text>
      </View>
      <RuleSteps rule={TEMPLATE} />
      <SideBySide>
        <GoldButton
          title={create.running && !isNaming ? 'Saving…' : 'Use this rule'}
          disabled={create.running}
          onPress={() => create.run(TEMPLATE.name)}
        />
        <OutlineButton title="Start from blank" onPress={() => setNaming(!isNaming)} />
      </SideBySide>
      {isNaming && (
        <>
          <LabeledField
            ref={keysGoTo}
            label="Name"
            placeholder="Rule name"
            autoCapitalize="sentences"
            value={form.values.name}
            onChangeText={(name) => form.change({ name })}
          />
          <Text style={styles.hint}>Same triage steps, under your name.</Text>
          <GoldButton
            title={create.running ? 'Saving…' : 'Add rule'}
            disabled={create.running || typed === ''}
            onPress={() => create.run(typed)}
          />
        </>
      )}
      <ErrorLine text={create.error} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  template: { gap: spacing.sm, padding: spacing.md, borderRadius: 12, borderWidth: 1, borderColor: GOLD },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { ...typography.name, flex: 1, fontWeight: '700', color: c.text },
  hint: { ...typography.note, color: c.muted },
}));
