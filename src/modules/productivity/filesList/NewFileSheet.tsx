import { StyleSheet, View } from 'react-native';

import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Sheet } from '@/ui/dialogs/Sheet';
import { PlainField } from '@/ui/forms/PlainField';
import { QuietButton } from '@/ui/QuietButton';

import { useNewFile } from '../useNewFile';
import { APPS, type App } from './apps';

type Props = { app: App; title: string; wish?: string; onType: (title: string) => void; onClose: () => void };

/** Asks for the title of a new file. What is typed stays until it has one. */
export function NewFileSheet({ app, title, wish, onType, onClose }: Props) {
  const { kind, noun } = APPS[app];
  const finish = () => {
    onType('');
    onClose();
  };
  const create = useNewFile(kind, finish, wish);
  const lacksTitle = app === 'Slides' && !title.trim();
  return (
    <Sheet title={`New ${noun}`} onClose={onClose}>
      <View style={styles.form}>
        <PlainField
          autoFocus
          accessibilityLabel="Title"
          placeholder={`Untitled ${noun}`}
          autoCapitalize="sentences"
          maxLength={200}
          value={title}
          onChangeText={onType}
          onSubmitEditing={() => lacksTitle || create.run(title)}
        />
        <AccentButton title="Create" loading={create.running} disabled={lacksTitle} onPress={() => create.run(title)} />
        <QuietButton title="Cancel" onPress={onClose} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  form: { gap: spacing.md, paddingHorizontal: spacing.xl, paddingBottom: spacing.sm },
});
