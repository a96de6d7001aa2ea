/*
 * Loads the selected form with the projects and edits its rules, protection and actions on one
 * page. All edits gather in the values of useLogic, which the sections below read and change, and
 * one button saves them together. The questions come from the loaded draft, as this page does not
 * edit them.
 */
import { apiClient } from '@/api/client';
import { FORMS_ACTION_NOTE, FORMS_LIMITS_NOTE, type FormProject, fieldsOf } from '@/shared/forms';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { Heading } from '@/ui/Heading';
import { useRowLeft } from '@/ui/lists/useRowLeft';
import { InView } from '@/ui/page/InView';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { newAction } from '../draft';
import { FormsChrome, Muted, SectionTitle } from '../kit';
import { Missing } from '../Missing';
import { type Opened, SelectedForm } from '../SelectedForm';
import { ActionCard } from './ActionCard';
import { Branching } from './Branching';
import { Protection } from './Protection';
import { useLogic } from './useLogic';

/**
 * With six actions all three add buttons are disabled, whatever the kinds of those actions.
 */
const MOST_ACTIONS = 6;
const ADD = [
  ['Add CRM lead', 'crm_lead'],
  ['Add Help Desk ticket', 'support_ticket'],
  ['Add Work task', 'work_task'],
] as const;

async function load(id: string) {
  // The editor needs both results to start, so they are requested together and a failure of either
  // fails the load.
  const [form, projects] = await Promise.all([apiClient.form(id), apiClient.formProjects()]);
  return { form, projects };
}

export const FormsLogic = () => (
  <SelectedForm path="logic" load={load}>
    {(opened) => <Editor {...opened} />}
  </SelectedForm>
);

/**
 * A component of its own, because its hooks need a loaded form and can't be called inside the
 * render callback above.
 */
function Editor({ form, projects, show, frame }: Opened<{ form: Opened['form']; projects: FormProject[] }>) {
  const logic = useLogic({ form, show });
  const { values, saving, added, addAction, changeAction, removeAction } = logic;
  const fields = fieldsOf(form.draft);
  // The count comes from the edited values and not from the loaded form, so it follows each
  // addition and removal before anything is saved. The result disables the remove buttons of the
  // cards.
  const hasMoved = useRowLeft(values.actions.length);
  // Actions are drawn from the edited values, while Missing is given the loaded form, so unsaved
  // edits don't reach it through this prop. The add buttons append through the same hook that
  // marks the new id as added, which InView then gets for that card alone.
  return (
    <FormsChrome {...frame}>
      <SectionTitle
        title="Logic & actions"
        detail="Branching inside the form, and what happens after someone submits."
        testID="forms-logic"
      />
      <Muted text={FORMS_LIMITS_NOTE} />
      <Branching fields={fields} logic={logic} />
      <Protection pages={form.draft.pages} values={values} change={logic.change} />
      <Heading text="After submit" />
      <Muted text={FORMS_ACTION_NOTE} />
      {values.actions.length === 0 && <Muted text="No actions yet." />}
      {values.actions.map((action) => (
        <InView key={action.id} of={action.id === added ? added : null}>
          <ActionCard
            action={action}
            fields={fields}
            projects={projects}
            anonymous={values.anonymous}
            disabled={hasMoved}
            onChange={changeAction}
            onRemove={removeAction}
          />
        </InView>
      ))}
      <SideBySide>
        {ADD.map(([title, kind]) => (
          <QuietButton
            key={kind}
            title={title}
            disabled={values.actions.length >= MOST_ACTIONS}
            onPress={() => addAction(newAction(kind))}
          />
        ))}
      </SideBySide>
      <Missing form={form} />
      <ErrorLine text={saving.error} />
      <AccentButton
        compact
        title={saving.running ? 'Saving…' : 'Save'}
        disabled={saving.running}
        saves={saving}
        onPress={saving.run}
      />
    </FormsChrome>
  );
}
