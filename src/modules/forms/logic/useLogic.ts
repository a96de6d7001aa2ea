import { useState } from 'react';

import { requestFrom } from '@/api/goesOnFrom';
import { changeIn, without } from '@/shared/basics/lists';
import type { FormAction, FormRecord, FormRule } from '@/shared/forms';
import { useKeptForm } from '@/ui/forms/useKeptForm';
import { useAction } from '@/ui/loading/useAction';

import type { Opened } from '../SelectedForm';
import { saveForm } from '../saveForm';

/** The part of a form that this page changes. */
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
      save(async (typed) => {
        const request = requestFrom(typed, ({ logic, actions, ...settings }) => ({
          draft: { ...form.draft, logic, actions, settings: { ...form.draft.settings, ...settings } },
        }));
        show({ form: await saveForm(form.id, request) });
      }),
    'The rules were not saved.',
  );
  const [added, setAdded] = useState('');
  const changeLogic = (changed: (rules: FormRule[]) => FormRule[]) =>
    change(({ logic }) => ({ logic: changed(logic) }));
  const changeActions = (changed: (actions: FormAction[]) => FormAction[]) =>
    change(({ actions }) => ({ actions: changed(actions) }));
  return {
    values,
    change,
    saving,
    /** The rule or action that was added last. */
    added,
    addRule: (rule: FormRule) => {
      changeLogic((now) => [...now, rule]);
      setAdded(rule.id);
    },
    changeRule: (id: string, changes: Partial<FormRule>) => changeLogic((now) => changeIn(now, id, changes)),
    removeRule: (id: string) => changeLogic((now) => without(now, id)),
    addAction: (action: FormAction) => {
      changeActions((now) => [...now, action]);
      setAdded(action.id);
    },
    changeAction: (id: string, changes: Partial<FormAction>) => changeActions((now) => changeIn(now, id, changes)),
    removeAction: (id: string) => changeActions((now) => without(now, id)),
  };
}

export type Logic = ReturnType<typeof useLogic>;
