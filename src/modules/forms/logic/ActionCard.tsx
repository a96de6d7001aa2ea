/*
 * Edits one action that follows a submitted response: its switch, the question behind each role,
 * and the project of a work task. The card holds no copy of the action; every edit goes out as a
 * partial change with the action's id, and the new value comes back through the props. A note
 * explains when the action would create nothing.
 */
import { memo } from 'react';

import { actionLabel, type FormAction, type FormField, type FormProject } from '@/shared/forms';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { Heading } from '@/ui/Heading';
import { Panel } from '@/ui/Panel';
import { QuietButton } from '@/ui/QuietButton';

import { ROLES } from '../draft';
import { Choices, FormsChip, Muted } from '../kit';
import { whyNone } from '../missingIn';
import { FieldPick } from './FieldPick';

/**
 * Only the changed keys are sent, so whoever receives them has to merge them into the action with
 * that id.
 */
type Change = (id: string, changes: Partial<FormAction>) => void;
type Props = {
  action: FormAction;
  fields: FormField[];
  projects: FormProject[];
  /** Whether the form is anonymous, and keeps nothing of people. */
  anonymous: boolean;
  /** Whether the action can't be changed for now. */
  disabled: boolean;
  onChange: Change;
  onRemove: (id: string) => void;
};

// The card is memoised, as the rules are, so that typing in one draws no other.
export const ActionCard = memo(function ActionCard({ action, fields, projects, anonymous, ...card }: Props) {
  const { id, kind, enabled, projectId } = action;
  // Disabled reaches only the remove button below. The switch and the choices stay usable.
  const { disabled, onChange, onRemove } = card;
  // Takes the whole form's anonymity and questions into account, so the note can change without an
  // edit to this action.
  const none = whyNone(action, { anonymous, fields });
  return (
    <Panel>
      <Heading text="When a response is submitted" />
      <SwitchRow
        title={actionLabel(kind)}
        hint={enabled ? 'Runs after the response is stored.' : 'Off. The response is still stored.'}
        value={enabled}
        onChange={(on) => onChange(id, { enabled: on })}
      />
      {none && <Muted text={none} />}
      {ROLES.map(([role, key]) => (
        <FieldPick
          key={key}
          label={`${role} field`}
          fields={fields}
          value={action[key]}
          onChange={(fieldId) => onChange(id, { [key]: fieldId })}
        />
      ))}
      {kind === 'work_task' && (
        <>
          <Projects projects={projects} value={projectId} onChange={(to) => onChange(id, { projectId: to })} />
          {projects.length > 0 && enabled && !projects.some(({ id: one }) => one === projectId) && (
            <Muted text="Choose a project. The task is skipped until then." />
          )}
        </>
      )}
      <QuietButton title="Remove action" of={actionLabel(kind)} disabled={disabled} onPress={() => onRemove(id)} />
    </Panel>
  );
});

type ProjectsProps = { projects: FormProject[]; value: string | null; onChange: (id: string) => void };

/**
 * With no projects there are no chips, so this note stands in for them. The card's own hint
 * requires at least one project, so the two never show together. That hint also appears when the
 * stored id is no longer among the projects.
 */
const Projects = ({ projects, value, onChange }: ProjectsProps) => (
  <>
    <Choices label="Project">
      {projects.map(({ id, key, name }) => (
        <FormsChip key={id} label={`${key} · ${name}`} selected={id === value} onPress={() => onChange(id)} />
      ))}
    </Choices>
    {projects.length === 0 && <Muted text="No active project. The task is skipped until you pick one." />}
  </>
);
