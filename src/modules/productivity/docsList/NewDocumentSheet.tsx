import { View } from 'react-native';

import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Sheet } from '@/ui/dialogs/Sheet';
import { PlainField } from '@/ui/forms/PlainField';
import { useTypedText } from '@/ui/forms/useTypedText';
import { QuietButton } from '@/ui/QuietButton';

import { useNewFile } from '../useNewFile';

export function NewDocumentSheet({ onClose }: { onClose: () => void }) {
  const [title, setTitle, wish] = useTypedText('new document');
  const create = useNewFile('doc', onClose, wish);
  return (
    <Sheet title="New document" onClose={onClose} busy={create.running} typed={title}>
      <View style={{ gap: spacing.md, paddingHorizontal: spacing.xl, paddingTop: spacing.sm }}>
        <PlainField
          autoFocus
          accessibilityLabel="Title"
          placeholder="Untitled document"
          autoCapitalize="sentences"
          maxLength={200}
          value={title}
          onChangeText={setTitle}
          onSubmitEditing={() => create.run(title)}
        />
        <AccentButton title="Create" loading={create.running} onPress={() => create.run(title)} />
        <QuietButton title="Cancel" disabled={create.running} onPress={onClose} />
      </View>
    </Sheet>
  );
}
