import { View } from 'react-native';

import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { PlainField } from '@/ui/forms/PlainField';
import { useAction } from '@/ui/loading/useAction';
import { QuietButton } from '@/ui/QuietButton';

type Props = {
  title: string;
  onChange: (title: string) => void;
  onCancel: () => void;
  /** Adds the item. The board says why that has failed. */
  onAdd: () => Promise<void>;
};

/** Takes the title of a new item, at the foot of its column. */
export function AddBox({ title, onChange, onCancel, onAdd }: Props) {
  const add = useAction(async () => {
    if (title.trim()) await onAdd();
  });
  return (
    <View style={{ gap: spacing.sm }}>
      <PlainField
        autoFocus
        accessibilityLabel="Title"
        placeholder="Title"
        autoCapitalize="sentences"
        submitBehavior="submit"
        editable={!add.running}
        value={title}
        onChangeText={onChange}
        onSubmitEditing={add.run}
      />
      <View style={{ flexDirection: 'row', justifyContent: 'flex-end', gap: spacing.sm }}>
        <QuietButton title="Cancel" disabled={add.running} onPress={onCancel} />
        <AccentButton compact title="Add" loading={add.running} onPress={add.run} />
      </View>
    </View>
  );
}
