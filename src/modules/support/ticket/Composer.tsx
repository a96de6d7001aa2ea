/*
 * Draws the box in which an agent writes a reply or a team note and sends it. The texts and the
 * mode live in the draft behind `work`, so typing and switching go out through `write` and come
 * back as `draft`; only the open macro list and the field's ref are kept here. Macros, the AI
 * suggestion, the survey link and the sending are handed to `work` as well. The upper part can
 * scroll, while the row of chips and the send button stands below it.
 */
import { useRef, useState } from 'react';
import { ScrollView, Text, type TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keysGoTo } from '@/platform/keys/keysGoOn';
import { firstName, type SupportMacro, type TicketWithComments } from '@/shared/support';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { PlainField } from '@/ui/forms/PlainField';
import { SaidLine } from '@/ui/SaidLine';
import { SideBySide } from '@/ui/SideBySide';

import { noteColors } from '../tones';
import { MacroList } from './MacroList';
import { ModeSwitch } from './ModeSwitch';
import { RoundChip } from './RoundChip';
import type { TicketWork } from './useTicketWork';

type Props = {
  ticket: TicketWithComments;
  work: TicketWork;
  /** Whether the composer scrolls with the conversation instead of standing below it. */
  inColumn?: boolean;
};

/** Where an agent answers the requester, or leaves a note for the team. */
export function Composer({ ticket: { requester, replyFault }, work, inColumn }: Props) {
  // `busy` disables the chips and the macros, while `sending` locks the field and the send button.
  // An agent can therefore go on typing while other work on the ticket runs.
  const { draft, write, busy, sending, error, notice } = work;
  // The mode is also the key of the text in front: in mode 'note' the field shows `draft.note`,
  // and typing writes `{ note: text }` with nothing in it for the reply.
  const { mode } = draft;
  // A `replyFault` holds back replies only: it takes the place of the email hint and disables the
  // button, while a note can still be added. In both modes a text of blanks alone, such as '  ',
  // trims to '' and keeps the button disabled.
  const isNote = mode === 'note';
  const styles = useStyles();
  const { bottom } = useSafeAreaInsets();
  const { dark, tones } = useCalPalette();
  const note = noteColors(dark);
  const [isChoosing, setChoosing] = useState(false);
  const field = useRef<TextInput>(null);
  // Does not wait for the outcome: the field is handed to `keysGoTo` straight after the sending
  // has been started.
  const send = () => {
    work.send();
    keysGoTo(field.current);
  };
  // Closes the list before the macro is applied. The draft is not touched here, so what becomes of
  // it is up to `work`.
  const applyMacro = (macro: SupportMacro) => {
    setChoosing(false);
    work.applyMacro(macro);
  };
  // Standing below the conversation, the box adds the safe area's inset to its padding; in the
  // column it does not reach the screen's edge that way and keeps a fixed padding. The note
  // colours come last in the array because later styles win over the base.
  return (
    <View
      style={[
        styles.composer,
        inColumn ? styles.inColumn : { paddingBottom: spacing.md + bottom },
        isNote && { backgroundColor: note.bg, borderColor: note.line },
      ]}
    >
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.writing} contentContainerStyle={styles.parts}>
        <ErrorLine text={error} />
        <SaidLine text={notice || null} />
        <ModeSwitch mode={mode} addressee={firstName(requester)} onChange={(next) => write({ mode: next })} />
        {!isNote && replyFault ? (
          <Text style={[styles.hint, { color: tones.bad.fg }]}>{replyFault}</Text>
        ) : (
          <Text numberOfLines={1} style={[styles.hint, isNote && { color: note.fg }]}>
            {isNote ? 'Only your team sees this. No email is sent.' : `Sends an email to ${requester.email}`}
          </Text>
        )}
        <PlainField
          ref={field}
          accessibilityLabel={isNote ? 'Internal note' : 'Message'}
          placeholder={isNote ? 'Write a note for your team…' : 'Message'}
          autoCapitalize="sentences"
          multiline
          scrollEnabled
          editable={!sending}
          value={draft[mode]}
          onChangeText={(text) => write({ [mode]: text })}
          style={[styles.field, isNote && { borderColor: note.line }]}
        />
        {isChoosing && <MacroList disabled={busy} onApply={applyMacro} />}
      </ScrollView>
      <SideBySide>
        <RoundChip label="Macros" isOpen={isChoosing} disabled={busy} onPress={() => setChoosing(!isChoosing)} />
        <RoundChip label={busy ? 'Working…' : 'AI suggest'} disabled={busy} onPress={work.suggest} />
        <RoundChip label="CSAT link" disabled={busy} onPress={work.addSurvey} />
        <View style={styles.send}>
          <AccentButton
            compact
            title={sending ? 'Sending…' : isNote ? 'Add note' : `Send to ${firstName(requester)}`}
            disabled={sending || draft[mode].trim() === '' || (!isNote && Boolean(replyFault))}
            onPress={send}
          />
        </View>
      </SideBySide>
    </View>
  );
}

/**
 * The negative margin of `inColumn` cancels the padding of the column around it, so background and
 * borders run from edge to edge; both use `spacing.lg` and must change together. The field grows
 * with its text from 72 to 140 and scrolls beyond that.
 */
const useStyles = paletteStyles((c) => ({
  composer: {
    maxHeight: '100%',
    gap: spacing.sm,
    paddingTop: spacing.md,
    paddingHorizontal: spacing.lg,
    borderTopWidth: 1,
    borderColor: c.line,
    backgroundColor: c.nav,
  },
  inColumn: { marginHorizontal: -spacing.lg, paddingBottom: spacing.md, borderBottomWidth: 1 },
  // Where the keyboard leaves no room, the upper part scrolls and the buttons stay.
  writing: { flexGrow: 0, flexShrink: 1 },
  parts: { gap: spacing.sm },
  hint: { ...typography.caption, color: c.text2 },
  field: { minHeight: 72, maxHeight: 140 },
  send: { maxWidth: '100%', marginLeft: 'auto' },
}));
