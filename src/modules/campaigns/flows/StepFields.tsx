import { useState } from 'react';

import { keysGoTo } from '@/platform/keysGoOn';
import type { FlowStep } from '@/shared/marketing';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';
import { TextLink } from '@/ui/TextLink';

import { Field } from '../kit';

type Props = {
  step: FlowStep;
  /** It was just added. */
  isNew: boolean;
  /** For a moment, it can't be removed. */
  isFixed: boolean;
  onChange: (step: FlowStep) => void;
  onRemove: () => void;
};

export function StepFields({ step, isNew, isFixed, onChange, onRemove }: Props) {
  const { text } = useCalPalette();
  return (
    <Panel label={step.type}>
      <Heading text={step.type} style={{ ...typography.name, color: text }} />
      {step.type === 'wait' && (
        <HoursField isNew={isNew} hours={step.hours} onChange={(hours) => onChange({ ...step, hours })} />
      )}
      {step.type === 'send' && (
        <>
          <Field
            label="Subject"
            value={step.subject}
            onChangeText={(subject) => onChange({ ...step, subject })}
            ref={isNew ? keysGoTo : undefined}
          />
          <Field
            label="Message"
            multiline
            autoCapitalize="none"
            value={step.html}
            onChangeText={(html) => onChange({ ...step, html })}
          />
        </>
      )}
      {step.type === 'branch' && (
        <Field label="Tag" autoCapitalize="none" value={step.tag} onChangeText={(tag) => onChange({ ...step, tag })} />
      )}
      {step.type === 'webhook' && (
        <Field label="URL" keyboardType="url" value={step.url} onChangeText={(url) => onChange({ ...step, url })} />
      )}
      <TextLink danger title="Remove step" disabled={isFixed} onPress={onRemove} />
    </Panel>
  );
}

type HoursProps = { isNew: boolean; hours: number; onChange: (hours: number) => void };

/** What is typed stays as it is until the field is left: an empty one counts as 1 and does not turn 24 into 124. */
function HoursField({ isNew, hours, onChange }: HoursProps) {
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <Field
      label="Hours"
      keyboardType="numeric"
      value={typed ?? String(hours)}
      onChangeText={(text) => {
        setTyped(text);
        onChange(Number(text) || 1);
      }}
      onBlur={() => setTyped(null)}
      ref={isNew ? keysGoTo : undefined}
    />
  );
}
