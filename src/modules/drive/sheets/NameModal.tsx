import { useState } from 'react';
import { StyleSheet, type TextInputProps, View } from 'react-native';

import { splitName } from '@/shared/drive';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Sheet } from '@/ui/dialogs/Sheet';
import { LabeledField } from '@/ui/forms/LabeledField';
import { useAction } from '@/ui/loading/useAction';

type Selection = TextInputProps['selection'];

type Props = {
  title: string;
  initial: string;
  submitLabel: string;
  /** What the dialogue says after a refusal: its title, and the text in place of a reason. */
  failure: [title: string, fallback: string];
  onClose: () => void;
  onSubmit: (name: string) => Promise<void>;
};

/** Asks for the name of a file or folder. */
export function NameModal({ title, initial, submitLabel, failure, onClose, onSubmit }: Props) {
  const [text, setText] = useState(initial);
  /** The name without its ending is selected: typing replaces it, and without the ending nothing opens the file. */
  const [selection, setSelection] = useState<Selection | undefined>({ start: 0, end: splitName(initial).stem.length });
  const [failed, fallback] = failure;
  const submit = useAction(() => onSubmit(text.trim()), fallback, { alert: failed });
  const [isMissing, setMissing] = useState(false);
  const send = () => (text.trim() ? submit.run() : setMissing(true));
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
          error={isMissing && !text.trim() ? 'A name is required' : null}
          autoFocus
          returnKeyType="done"
          onSubmitEditing={send}
        />
        <AccentButton title={submitLabel} loading={submit.running} onPress={send} />
        <AccentButton variant="ghost" title="Cancel" onPress={onClose} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({ form: { gap: spacing.md, padding: spacing.xl } });
