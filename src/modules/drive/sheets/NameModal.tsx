import { useState } from 'react';
import { StyleSheet, type TextInputProps, View } from 'react-native';

import { splitName } from '@/shared/drive';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { LabeledField } from '@/ui/LabeledField';
import { Sheet } from '@/ui/Sheet';
import { useAction } from '@/ui/useAction';

type Selection = TextInputProps['selection'];

type Props = {
  title: string;
  initial: string;
  submitLabel: string;
  onClose: () => void;
  onSubmit: (name: string) => Promise<void>;
};

/** Asks for the name of a file or folder. */
export function NameModal({ title, initial, submitLabel, onClose, onSubmit }: Props) {
  const [text, setText] = useState(initial);
  /** Typing replaces the name and keeps its ending, without which nothing opens the file. */
  const [selection, setSelection] = useState<Selection | undefined>({ start: 0, end: splitName(initial).stem.length });
  const submit = useAction(async () => {
    const name = text.trim();
    if (!name) throw new Error('A name is required');
    await onSubmit(name);
  }, 'Could not save.');
  return (
    <Sheet tall title={title} busy={submit.running} typed={text} onClose={onClose}>
      <View style={styles.form}>
        <LabeledField
          label="Name"
          placeholder="Name"
          value={text}
          onChangeText={setText}
          selection={selection}
          onSelectionChange={() => setSelection(undefined)}
          error={submit.error}
          autoFocus
          returnKeyType="done"
          onSubmitEditing={submit.run}
        />
        <AccentButton title={submitLabel} loading={submit.running} onPress={submit.run} />
        <AccentButton variant="ghost" title="Cancel" onPress={onClose} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({ form: { gap: spacing.md, padding: spacing.xl } });
