import Check from 'lucide-react-native/icons/check';
import { useState } from 'react';

import { apiClient } from '@/api/client';
import { overHeld, requestFrom } from '@/api/goesOnFrom';
import { keysGoTo } from '@/platform/keys/keysGoOn';
import { useRefusal } from '@/session/useRefusal';
import { parseFlow, writeFlow } from '@/shared/flows';
import { FLOW_TRIGGER_LABELS, FLOW_TRIGGERS, type MarketingAudience, type MarketingFlow } from '@/shared/marketing';
import { copyName } from '@/shared/messageText';
import { Chip } from '@/ui/Chip';
import { alert, confirm } from '@/ui/dialogs/dialogs';
import { ErrorLine } from '@/ui/ErrorLine';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { GoldButton } from '@/ui/GoldButton';
import { Kicker } from '@/ui/Kicker';
import { useRowLeft } from '@/ui/lists/useRowLeft';
import { together, useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { SideBySide } from '@/ui/SideBySide';
import { useGoOnWith } from '@/ui/ways/useOpened';

import { AudienceChips } from '../AudienceChips';
import { DeleteLink, Field, Note } from '../kit';
import { useEditor } from '../useRecord';
import { StepFields } from './StepFields';
import { asStored, asTyped, FIRST_STEPS, type TypedStep } from './steps';

type Props = { flow?: MarketingFlow; isCopy: boolean; audiences: MarketingAudience[] };

function draftOf(flow: MarketingFlow | undefined, isCopy: boolean) {
  const { steps, ...trigger } = parseFlow(flow?.definitionJson);
  const name = flow?.name ?? '';
  return {
    name: isCopy ? copyName(name, 160) : name,
    enabled: !isCopy && (flow?.enabled ?? false),
    ...trigger,
    steps: (flow ? steps : FIRST_STEPS).map(asTyped),
  };
}

const requestOf = ({ name, enabled, steps, ...trigger }: ReturnType<typeof draftOf>) => ({
  name: name.trim(),
  enabled,
  definitionJson: writeFlow({ ...trigger, steps: steps.map(asStored) }),
});

export function FlowForm({ flow, isCopy, audiences }: Props) {
  const [held, setHeld] = useState(isCopy ? undefined : flow);
  const goOnWith = useGoOnWith();
  const editor = useEditor(draftOf(flow, isCopy), isCopy ? undefined : flow?.id, async (typed, id) => {
    const request = requestFrom(typed, (values) => ({ ...(id && { id }), ...requestOf(values) }));
    const { definitionJson } = held ?? {};
    const saved = await apiClient.saveAutomation(
      overHeld(request, requestOf(draftOf(held, false)), { definitionJson }),
    );
    setHeld(saved);
    goOnWith(saved.id);
    return { id: saved.id, stored: draftOf(saved, false) };
  });
  const { id, values, change } = editor;
  const { steps } = values;
  const hasMoved = useRowLeft(steps.length);
  const refusal = useRefusal('mail.outside');
  const save = useAction(async () => {
    await editor.save({ enabled: values.enabled });
    alert('Saved', values.enabled ? 'This flow is on.' : 'This flow is saved and off.');
  }, 'Could not save');
  const remove = useAction(async (flowId: string) => {
    const question = { title: 'Delete flow', message: 'Active runs of this flow are cancelled.', action: 'Delete' };
    if (!(await confirm(question))) return;
    await apiClient.deleteAutomation(flowId, held).catch(async (failure) => {
      const newest = (await apiClient.listAutomations()).find((one) => one.id === flowId);
      if (newest) {
        setHeld(newest);
        editor.show(draftOf(newest, false));
      }
      throw failure;
    });
    editor.leave();
  }, 'Could not delete the flow');
  const [added, setAdded] = useState<number>();
  const add = (step: TypedStep) => {
    change({ steps: [...steps, step] });
    setAdded(steps.length);
  };

  return (
    <>
      <Note text="New flows stay off until you turn them on. Turning this on does not save until you press Save flow." />
      <Field
        ref={id ? undefined : keysGoTo}
        label="Flow name"
        testID="automation-name"
        value={values.name}
        onChangeText={(name) => change({ name })}
      />
      <SwitchRow
        title="Enabled"
        hint={refusal ?? undefined}
        value={values.enabled}
        disabled={refusal !== null && !values.enabled}
        onChange={(enabled) => change({ enabled })}
      />
      <Kicker text="Starts when" />
      <SideBySide label="Starts when">
        {FLOW_TRIGGERS.map((type) => (
          <Chip
            key={type}
            label={FLOW_TRIGGER_LABELS[type]}
            selected={type === values.type}
            onPress={() => change({ type })}
          />
        ))}
      </SideBySide>
      {values.type === 'unsubscribed' && steps.some(({ type }) => type === 'send') && (
        <Note text="Whoever has unsubscribed gets no mail, so this flow sends none." />
      )}
      {values.type === 'date' && (
        <Field
          label="Date field"
          hint="A column of a list that you have pasted, such as birthday."
          autoCapitalize="none"
          value={values.dateField}
          onChangeText={(dateField) => change({ dateField })}
        />
      )}
      <AudienceChips
        audiences={audiences}
        chosenId={values.audienceId}
        onChoose={(audienceId) => change({ audienceId: audienceId ?? '' })}
      />
      {steps.map((step, index) => (
        <StepFields
          // biome-ignore lint/suspicious/noArrayIndexKey: steps have no names, and may be equal.
          key={`${index} ${step.type}`}
          step={step}
          isNew={index === added}
          isFixed={hasMoved}
          onChange={(changed) => change({ steps: steps.map((one, at) => (at === index ? changed : one)) })}
          onRemove={() => change({ steps: steps.filter((_, at) => at !== index) })}
        />
      ))}
      <SideBySide>
        <OutlineButton title="Add wait" onPress={() => add({ type: 'wait', hours: '16' })} />
        <OutlineButton
          title="Add send"
          onPress={() => add({ type: 'send', subject: 'Hello', html: '<p>Hi {{first_name}},</p>' })}
        />
      </SideBySide>
      <ErrorLine text={together(save, remove).error} />
      <GoldButton
        icon={Check}
        title={save.running ? 'Saving…' : 'Save flow'}
        testID="automation-save"
        disabled={save.running || values.name.trim() === ''}
        onPress={save.run}
      />
      {id && <DeleteLink title="Delete flow" onPress={() => remove.run(id)} />}
    </>
  );
}
