import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import type { Objective, ObjectiveLevel } from '@/shared/goals';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { KickerField } from '@/ui/forms/KickerField';
import { useForm } from '@/ui/forms/useForm';
import { useAction } from '@/ui/loading/useAction';

import { FormDialog } from './FormDialog';
import { LEVELS } from './levels';

type Props = { level: ObjectiveLevel; period: string; onClose: () => void; onDone: (goal: Objective) => void };

/** Names a new objective of the level that is shown. */
export function CreateDialog({ level, period, onClose, onDone }: Props) {
  const { text2 } = useCalPalette();
  const { values, change } = useForm({ title: '', description: '' }, 'new');
  const { title, description } = values;
  const isReady = title.trim().length >= 2;
  const onCreate = useAction(async () => {
    if (!isReady) return;
    const goal = { title: title.trim(), description: description.trim() || null, level, period };
    onDone(await apiClient.createGoal(requestFrom(values, () => goal)));
  }, 'Could not create objective');
  return (
    <FormDialog
      title="New objective"
      typed={[title, description]}
      action="Create objective"
      isReady={isReady}
      onAct={onCreate}
      onClose={onClose}
    >
      <Text style={{ ...typography.subtitle, color: text2 }}>
        {LEVELS[level].row} · {period}
      </Text>
      <KickerField
        autoFocus
        label="Title"
        placeholder="Name the objective"
        onSubmitEditing={onCreate.run}
        value={title}
        onChangeText={(typed) => change({ title: typed })}
      />
      <KickerField
        multiline
        label="Description"
        placeholder="Optional"
        style={{ minHeight: 72 }}
        value={description}
        onChangeText={(typed) => change({ description: typed })}
      />
    </FormDialog>
  );
}
