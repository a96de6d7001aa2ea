import type { FormAction, FormRecord, FormRule } from '@/shared/forms';
import { useAction } from '@/ui/useAction';
import { useKeptForm } from '@/ui/useKeptForm';

import { changeIn, without } from '../draft';
import { edit, toEdit } from '../merge';
import type { Opened } from '../SelectedForm';
import { saveDraft } from '../saveDraft';

/** What this page changes of a form. */
const logicOf = ({ draft: { logic, actions, settings } }: FormRecord) => ({
  logic: toEdit(logic),
  actions: toEdit(actions),
  honeypot: settings.honeypot,
  anonymous: settings.anonymous,
  requireConsent: settings.requireConsent,
  consentLabel: settings.consentLabel,
});

export function useLogic({ form, show }: Pick<Opened, 'form' | 'show'>) {
  const { values, change, save } = useKeptForm(`forms/logic/${form.id}`, logicOf(form));
  const saving = useAction(
    () =>
      save(async (_, { logic, actions, ...settings }) =>
        show({ form: await saveDraft(form.id, { logic, actions, settings }) }),
      ),
    'The rules were not saved.',
  );
  const changeLogic = (changed: (rules: FormRule[]) => FormRule[]) =>
    change(({ logic }) => ({ logic: edit(logic, changed) }));
  const changeActions = (changed: (actions: FormAction[]) => FormAction[]) =>
    change(({ actions }) => ({ actions: edit(actions, changed) }));
  return {
    values: { ...values, logic: values.logic.now, actions: values.actions.now },
    change,
    saving,
    addRule: (rule: FormRule) => changeLogic((now) => [...now, rule]),
    changeRule: (id: string, changes: Partial<FormRule>) => changeLogic((now) => changeIn(now, id, changes)),
    removeRule: (id: string) => changeLogic((now) => without(now, id)),
    addAction: (action: FormAction) => changeActions((now) => [...now, action]),
    changeAction: (id: string, changes: Partial<FormAction>) => changeActions((now) => changeIn(now, id, changes)),
    removeAction: (id: string) => changeActions((now) => without(now, id)),
  };
}

export type Logic = ReturnType<typeof useLogic>;
