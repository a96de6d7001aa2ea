import type { FormAction, FormRecord, FormRule } from '@/shared/forms';
import { useAction } from '@/ui/useAction';
import { useKeptForm } from '@/ui/useKeptForm';

import { changeIn, saveDraft, without } from '../draft';
import type { Opened } from '../SelectedForm';

/** What this page changes of a form. */
const logicOf = ({ draft: { logic, actions, settings } }: FormRecord) => ({
  logic,
  actions,
  honeypot: settings.honeypot,
  anonymous: settings.anonymous,
  requireConsent: settings.requireConsent,
  consentLabel: settings.consentLabel,
});

export function useLogic({ form, show }: Pick<Opened, 'form' | 'show'>) {
  const { values, change, save } = useKeptForm(`forms/logic/${form.id}`, logicOf(form));
  const saving = useAction(
    () =>
      save(async (_, { logic, actions, ...settings }) => {
        const content = { ...(logic && { logic }), ...(actions && { actions }) };
        show({ form: await saveDraft(form.id, { ...content, settings }) });
      }),
    'The rules were not saved.',
  );
  return {
    values,
    change,
    saving,
    addRule: (rule: FormRule) => change(({ logic }) => ({ logic: [...logic, rule] })),
    changeRule: (id: string, changes: Partial<FormRule>) =>
      change(({ logic }) => ({ logic: changeIn(logic, id, changes) })),
    removeRule: (id: string) => change(({ logic }) => ({ logic: without(logic, id) })),
    addAction: (action: FormAction) => change(({ actions }) => ({ actions: [...actions, action] })),
    changeAction: (id: string, changes: Partial<FormAction>) =>
      change(({ actions }) => ({ actions: changeIn(actions, id, changes) })),
    removeAction: (id: string) => change(({ actions }) => ({ actions: without(actions, id) })),
  };
}

export type Logic = ReturnType<typeof useLogic>;
