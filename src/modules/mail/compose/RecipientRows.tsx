/*
 * Draws the To, Cc and Bcc rows of a letter. Their text and whether they are open live in the
 * letter: typing and opening go up through onType and onOpen, and the rows follow when the parent
 * passes the changed letter down.
 */
import { useState } from 'react';
import { Text } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { InputRow } from './FieldRow';
import type { Letter } from './letter';

type Props = {
  letter: Letter;
  onType: (changes: Partial<Letter>) => void;
  onOpen: (row: 'ccOpen' | 'bccOpen') => void;
  onFocus: () => void;
};

/**
 * The constant assertion keeps the literal types that the input's props demand; as plain strings
 * they would not compile.
 */
const ADDRESSES = {
  placeholder: 'name@company.test',
  keyboardType: 'email-address',
  autoCapitalize: 'none',
  autoCorrect: false,
} as const;

/** Whom a mail goes to. The rows for copies open when they are wanted. */
export function RecipientRows({ letter, onType, onOpen, onFocus }: Props) {
  const { to, cc, bcc, ccOpen, bccOpen } = letter;
  const input = { ...ADDRESSES, onFocus };
  /** The letter as it was at first. A row that the person opens later takes the focus. */
  const [atFirst] = useState(letter);
  // A letter that starts with ccOpen true shows Cc without taking the focus. If it starts false, a
  // tap on Cc mounts the row with autoFocus and removes that button. Nothing here closes a row
  // again, so text in a copy row stays in sight.
  return (
    <>
      <InputRow label="To" testID="mail-to" value={to} onChangeText={(text) => onType({ to: text })} {...input}>
        {!ccOpen && <OpenRow label="Cc" onPress={() => onOpen('ccOpen')} />}
        {!bccOpen && <OpenRow label="Bcc" onPress={() => onOpen('bccOpen')} />}
      </InputRow>
      {ccOpen && (
        <InputRow
          label="Cc"
          autoFocus={!atFirst.ccOpen}
          value={cc}
          onChangeText={(text) => onType({ cc: text })}
          {...input}
        />
      )}
      {bccOpen && (
        <InputRow
          label="Bcc"
          autoFocus={!atFirst.bccOpen}
          value={bcc}
          onChangeText={(text) => onType({ bcc: text })}
          {...input}
        />
      )}
    </>
  );
}

function OpenRow({ label, onPress }: { label: string; onPress: () => void }) {
  const styles = useStyles();
  return (
    <Tappable label={label} onPress={onPress} style={styles.toggle}>
      <Text style={styles.toggleLabel}>{label}</Text>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  toggle: { justifyContent: 'center', minHeight: 44, paddingHorizontal: spacing.sm },
  toggleLabel: { ...typography.detail, fontWeight: '600', color: c.link },
}));
