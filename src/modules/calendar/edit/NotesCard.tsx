import { KickerField } from '@/ui/KickerField';
import { Panel } from '@/ui/Panel';

import type { DraftProps } from './draft';

export const NotesCard = ({ draft, change }: DraftProps) => (
  <Panel>
    <KickerField
      label="Notes"
      placeholder="Agenda, links or anything people should know"
      multiline
      style={{ minHeight: 112 }}
      value={draft.notes}
      onChangeText={(notes) => change({ notes })}
    />
  </Panel>
);
