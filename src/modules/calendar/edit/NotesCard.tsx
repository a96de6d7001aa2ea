import { KickerField } from '@/ui/forms/KickerField';
import { Note } from '@/ui/Note';
import { Panel } from '@/ui/Panel';

import type { DraftProps } from './draft';

/** The notes of an event, which its people get by mail unless it is an appointment. */
export const NotesCard = ({ draft, change, isBooked }: DraftProps & { isBooked?: boolean }) => (
  <Panel>
    <KickerField
      label="Notes"
      placeholder="Agenda, links or anything people should know"
      multiline
      style={{ minHeight: 112 }}
      value={draft.notes}
      onChangeText={(notes) => change({ notes })}
    />
    {isBooked && <Note text="This is an appointment. Its notes are in no email, so guests don’t read them." />}
  </Panel>
);
