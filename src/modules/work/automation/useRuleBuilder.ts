import { useState } from 'react';

import { apiClient } from '@/api/client';
import { changesFrom, havingSeen, requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { AutomationRule } from '@/shared/automation';
import { useAskFirst } from '@/ui/dialogs/useAskFirst';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useAction } from '@/ui/loading/useAction';
import { useAskedForNew } from '@/ui/ways/useAskedForNew';
import { useFreshVisit } from '@/ui/ways/useFreshVisit';

import { canSave, draftOf, type RuleDraft, requestOf } from './ruleDraft';

type Rules = { data?: AutomationRule[]; show: (rule: AutomationRule) => void; reload: () => Promise<unknown> };

/** The rule that somebody writes: a new one, or one of the list. */
export function useRuleBuilder({ data: rules, show, reload }: Rules) {
  const [opened, setOpened] = useState<AutomationRule>();
  // The edited rule follows the list, where it can be switched on meanwhile.
  const edited = opened && (rules?.find(({ id }) => id === opened.id) ?? opened);
  const [notice, setNotice] = useState<string | null>(null);
  const [begun, setBegun] = useState(0);
  const form = useForm(draftOf(edited), edited?.id);
  useUnsaved(form);
  const askFirst = useAskFirst(form.isChanged);

  const showNewest = async (failure: unknown) => {
    await reload();
    throw failure;
  };
  const onSave = useAction(async () => {
    if (!canSave(form.values)) return;
    await form.save(async (draft) => {
      if (edited) {
        const request = havingSeen({ enabled: edited.enabled }, changesFrom(draft, requestOf));
        show(await apiClient.updateAutomationRule(edited.id, request).catch(showNewest));
      } else await apiClient.createAutomationRule({ ...requestFrom(draft, requestOf), enabled: true, projectId: null });
    });
    setNotice('Rule saved.');
    await reload();
  }, 'Could not save the rule.');
  useFreshVisit(onSave.reset);

  const open = (rule?: AutomationRule) => {
    setOpened(rule);
    setNotice(null);
    form.reset();
    onSave.reset();
  };
  const begin = () =>
    askFirst(() => {
      open();
      setBegun((count) => count + 1);
    });
  useAskedForNew(begin);

  return {
    edited,
    notice,
    draft: form.values,
    /** Changes the rule, and takes the notice about the last one away. */
    change: (fields: Partial<RuleDraft>) => {
      setNotice(null);
      form.change(fields);
    },
    /** Changes details of the rule, and leaves the notice where it is. */
    adjust: (fields: Partial<RuleDraft>) => form.change(fields),
    open: (rule: AutomationRule) =>
      askFirst(() => {
        open(rule);
        sayAloud(`${rule.name} is open below the rules`);
      }),
    begin,
    /** How often somebody has asked for a new rule. */
    begun,
    /** Closes a rule that was deleted, with all that was written of it. */
    drop: ({ id }: AutomationRule) => id === edited?.id && open(),
    onSave,
  };
}

export type RuleBuilding = ReturnType<typeof useRuleBuilder>;
