import { Panel } from '@/ui/Panel';

import type { DraftProps } from './draft';
import { EditorField } from './EditorField';

export const NotesCard = ({ draft, change }: DraftProps) => (
  <Panel>
    <EditorField
      label="Notes"
      placeholder="Agenda, links or anything people should know"
      multiline
      style={{ minHeight: 112, textAlignVertical: 'top' }}
      value={draft.notes}
      onChangeText={(notes) => change({ notes })}
    />
  </Panel>
);
