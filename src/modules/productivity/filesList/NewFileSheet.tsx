import { StyleSheet, View } from 'react-native';

import { wishOf } from '@/api/goesOnFrom';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Sheet } from '@/ui/dialogs/Sheet';
import { PlainField } from '@/ui/forms/PlainField';
import { useKeptForm } from '@/ui/forms/useKeptForm';
import { QuietButton } from '@/ui/QuietButton';

import { useNewFile } from '../useNewFile';
import { APPS, type App } from './apps';

const NEW = { title: '' };

/** The title of a new file. What is typed stays until there is one. */
export const useNewTitle = (noun: string) => useKeptForm(`productivity/new/${noun}`, NEW);

type Props = { app: App; form: ReturnType<typeof useNewTitle>; onClose: () => void };

export function NewFileSheet({ app, form: { values, change }, onClose }: Props) {
  const { title } = values;
  const { kind, noun } = APPS[app];
  const finish = () => {
    change({ title: '' });
    onClose();
  };
  const create = useNewFile(kind, finish, wishOf(values));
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
          onChangeText={(typed) => change({ title: typed })}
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
