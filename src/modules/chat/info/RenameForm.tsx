import { View } from 'react-native';

import { requestFrom } from '@/api/goesOnFrom';
import type { ChatSpace } from '@/shared/chat';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { PlainField } from '@/ui/forms/PlainField';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { Kicker } from '@/ui/Kicker';
import { useAction } from '@/ui/loading/useAction';

import { useChatStore } from '../store/chat.store';

export function RenameForm({ space: { id, name } }: { space: ChatSpace }) {
  const updateSpace = useChatStore((s) => s.updateSpace);
  const form = useForm({ name: name ?? '' }, id);
  const text = form.values.name;
  useUnsaved(form);
  const rename = useAction(
    () =>
      form.save((values) =>
        updateSpace(
          id,
          requestFrom(values, (typed) => ({ name: typed.name.trim() })),
        ),
      ),
    'Could not rename.',
  );
  return (
    <View style={{ gap: spacing.sm, padding: spacing.lg }}>
      <Kicker text="Name" />
      <View style={{ flexDirection: 'row', gap: spacing.sm }}>
        <View style={{ flex: 1 }}>
          <PlainField
            accessibilityLabel="Name"
            placeholder="Name"
            value={text}
            onChangeText={(typed) => form.change({ name: typed })}
          />
        </View>
        <AccentButton
          title="Save"
          compact
          saves={rename}
          loading={rename.running}
          disabled={!text.trim()}
          onPress={rename.run}
        />
      </View>
      <ErrorLine text={rename.error} />
    </View>
  );
}
