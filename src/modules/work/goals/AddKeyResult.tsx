import { View } from 'react-native';

import { apiClient } from '@/api/client';
import { spacing } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { PlainField } from '@/ui/PlainField';
import { QuietButton } from '@/ui/QuietButton';
import { useAction } from '@/ui/useAction';
import { useForm } from '@/ui/useForm';
import { useUnsaved } from '@/ui/useUnsaved';

/** A new key result is a percentage, from nothing to all. */
const NEW = { type: 'percent', startValue: 0, targetValue: 100, currentValue: 0 } as const;

export function AddKeyResult({ goalId, onAdded }: { goalId: string; onAdded: () => unknown }) {
  const form = useForm({ title: '' });
  useUnsaved(form);
  const title = form.values.title.trim();
  const onAdd = useAction(async () => {
    if (!title) return;
    await form.save(() => apiClient.addGoalKeyResult(goalId, { ...NEW, title }));
    await onAdded();
  }, 'Could not add key result');
  return (
    <View style={{ gap: spacing.sm }}>
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: spacing.sm }}>
        <View style={{ flex: 1 }}>
          <PlainField
            accessibilityLabel="Add a key result"
            placeholder="Add a key result"
            autoCapitalize="sentences"
            submitBehavior="submit"
            value={form.values.title}
            onChangeText={(text) => form.change({ title: text })}
            onSubmitEditing={onAdd.run}
          />
        </View>
        <QuietButton title="Add" disabled={!title} loading={onAdd.running} onPress={onAdd.run} />
      </View>
      <ErrorLine text={onAdd.error} />
    </View>
  );
}
