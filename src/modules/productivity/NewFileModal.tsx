import { StyleSheet, View } from 'react-native';

import { ofWish } from '@/api/goesOnFrom';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Dialog } from '@/ui/dialogs/Dialog';
import { useTyped } from '@/ui/dialogs/useAskFirst';
import { ErrorLine } from '@/ui/ErrorLine';
import { PlainField } from '@/ui/forms/PlainField';
import { useTypedText } from '@/ui/forms/useTypedText';
import { useAction } from '@/ui/loading/useAction';
import { QuietButton } from '@/ui/QuietButton';

import { KINDS, type SuiteFileKind } from './kinds';
import { useFileOpener } from './useFileOpener';

type Props = { kind: SuiteFileKind; onClose: () => void };

/** Makes a file of a title and opens it. */
export function NewFileModal({ kind, onClose }: Props) {
  const { create, noun } = KINDS[kind];
  const openFile = useFileOpener();
  const [title, setTitle, wish] = useTypedText(`new ${noun}`);
  const askFirst = useTyped(title);
  const onCreate = useAction(async () => {
    const file = await create(ofWish(wish, { title: title.trim() }));
    onClose();
    openFile(kind, file);
  }, 'Could not create that file.');
  return (
    <Dialog title={`New ${noun}`} asks onClose={() => askFirst(onClose)} busy={onCreate.running}>
      <PlainField
        autoFocus
        accessibilityLabel="Title"
        placeholder="Title"
        autoCapitalize="sentences"
        maxLength={200}
        value={title}
        onChangeText={setTitle}
        testID="prod-new-title"
      />
      <ErrorLine text={onCreate.error} />
      <View style={styles.buttons}>
        <QuietButton title="Cancel" disabled={onCreate.running} onPress={onClose} testID="prod-new-cancel" />
        <AccentButton
          compact
          title="Create"
          loading={onCreate.running}
          disabled={!title.trim()}
          onPress={onCreate.run}
          testID="prod-new-create"
        />
      </View>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: spacing.sm,
    marginTop: spacing.sm,
  },
});
