import { useState } from 'react';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { useRefusal } from '@/session/useRefusal';
import type { RelayTemplate } from '@/shared/relay';
import { alert, confirm } from '@/ui/dialogs/dialogs';
import { ErrorLine } from '@/ui/ErrorLine';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { TextLink } from '@/ui/TextLink';
import { useGoOnWith, useOpened } from '@/ui/ways/useOpened';

import { requestOf, templateForm } from './format';
import { Hint, PrimaryButton, RelayScreen } from './kit';
import { TemplateFields } from './TemplateFields';

const findTemplate = async (id?: string) =>
  id ? ((await apiClient.listRelayTemplates()).find((template) => template.id === id) ?? null) : null;

export function RelayTemplateEditScreen() {
  const { id: openedId, duplicate = false } = useOpened();
  const goOnWith = useGoOnWith();
  /** The id of the template that this screen has saved. From then on a copy is a template of its own. */
  const [savedId, setSavedId] = useState<string>();
  const id = savedId ?? (duplicate ? undefined : openedId);
  const sourceId = savedId ?? openedId;
  const loaded = useLoaded(
    ['relay', 'template', openedId, duplicate],
    () => findTemplate(sourceId),
    'Could not open the template',
    { anew: true, known: openedId ? undefined : null },
  );
  const template = loaded.data ?? null;
  const form = useForm(templateForm(template, duplicate && !savedId), id);
  const { values, changes, change } = form;
  const leave = useUnsaved(form);
  const refusal = useRefusal('mail.outside'); // Programs send these words to everybody.
  const isMissing = loaded.data === null && sourceId !== undefined;

  const save = useAction(
    () =>
      form.save(async (typed) => {
        const request = requestFrom(typed, (values) => ({ ...(id && { id }), ...requestOf(values) }));
        const saved = await apiClient.saveRelayTemplate(request);
        setSavedId(saved.id);
        goOnWith(saved.id);
        loaded.show(saved);
        alert(
          'Saved',
          typed.tracking ? 'This template tracks opens and clicks.' : 'Tracking is off for this template.',
        );
      }),
    'Could not save',
  );
  const restore = useAction(
    async (shown: RelayTemplate) => {
      const isTyped = changes.subject !== undefined || changes.html !== undefined;
      const message = 'What you have typed into subject and message is replaced.';
      if (isTyped && !(await confirm({ title: 'Restore previous version', message, action: 'Restore' }))) return;
      const restored = await apiClient.restoreRelayTemplate(shown.id, 0, shown);
      loaded.show(restored);
      change({ subject: restored.subject, html: restored.html });
    },
    undefined,
    { alert: 'Could not restore' },
  );
  const remove = useAction(
    async (shown: RelayTemplate) => {
      const message = `Delete “${values.name}”?`;
      if (!(await confirm({ title: 'Delete template', message, action: 'Delete' }))) return;
      await apiClient.deleteRelayTemplate(shown.id, shown);
      leave();
    },
    undefined,
    { alert: 'Could not delete' },
  );

  const isReady = loaded.data !== undefined;
  const title = openedId && !duplicate ? 'Edit template' : 'New template';
  const isComplete = values.name.trim() !== '' && values.subject.trim() !== '';
  return (
    <RelayScreen page={isReady ? title : 'Template'} back loaded={openedId ? loaded : undefined}>
      {isReady && (
        <>
          <ErrorLine text={save.error ?? (isMissing ? 'Template not found.' : null)} />
          {refusal && <Hint text={refusal} />}
          <TemplateFields values={values} isNew={!openedId} onChange={change} />
          <PrimaryButton
            title={save.running ? 'Saving…' : 'Save template'}
            testID="relay-template-save"
            disabled={save.running || !isComplete || refusal !== null}
            onPress={save.run}
          />
          {id && template && (template.versions?.length ?? 0) > 0 && (
            <TextLink
              title="Restore previous version"
              disabled={restore.running || refusal !== null}
              onPress={() => restore.run(template)}
            />
          )}
          {id && template && (
            <TextLink title="Delete template" danger disabled={remove.running} onPress={() => remove.run(template)} />
          )}
        </>
      )}
    </RelayScreen>
  );
}
