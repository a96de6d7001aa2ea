import type { DraftProps } from './draft';
import { EditorCard } from './EditorCard';
import { EditorField } from './EditorField';

export const NotesCard = ({ draft, change }: DraftProps) => (
  <EditorCard>
    <EditorField
      label="Notes"
      placeholder="Agenda, links or anything people should know"
      multiline
      style={{ minHeight: 112, textAlignVertical: 'top' }}
      value={draft.notes}
      onChangeText={(notes) => change({ notes })}
    />
  </EditorCard>
);
