/*
 * Puts together the screen on which a mail is written, answered and sent. One composer owns the
 * letter in a store: the fields show what the store holds and report typing back to the composer,
 * which changes the store and so redraws the screen. The screen itself ties the composer to its
 * surroundings: focus, leaving, the app going to the background or returning, the file picker and
 * the guard for unsaved work.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Keyboard, KeyboardAvoidingView, Text } from 'react-native';
import { useStore } from 'zustand';

import { getApiErrorMessage } from '@/api/errors';
import { pickFiles } from '@/platform/files/pickFiles';
import { onBackground } from '@/platform/onBackground';
import { onForeground } from '@/platform/onForeground';
import { useAuthStore } from '@/session/auth.store';
import { useOutsideRefusal } from '@/session/useRefusal';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { alert } from '@/ui/dialogs/dialogs';
import { ErrorLine } from '@/ui/ErrorLine';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { LinkInText } from '@/ui/LinkInText';
import { Screen } from '@/ui/page/Screen';
import { ScrollArea } from '@/ui/page/ScrollArea';

import type { MailScreenProps } from '../routes';
import { htmlToPlainSignature } from '../signature';
import { AttachmentList } from './AttachmentList';
import { CancelButton, ComposeBar } from './ComposeBar';
import { ComposeOptions } from './ComposeOptions';
import { createComposer } from './composer';
import { FieldRow, InputRow } from './FieldRow';
import { faultOf, recipientsOf } from './letter';
import { RecipientCards } from './RecipientCards';
import { RecipientRows } from './RecipientRows';
import { TextField } from './TextField';
import { useUnfinishedLetter } from './useUnfinishedLetter';

export default function MailComposeScreen({ route, navigation }: MailScreenProps<'MailCompose'>) {
  const styles = useStyles();
  const user = useAuthStore((s) => s.user);
  // The initializer runs once per mounted screen, so later changes of the route's params do not
  // replace a letter in progress. Without params a new mail begins.
  const [composer] = useState(() => createComposer(route.params ?? { mode: 'new' }));
  // These are handed on as bare callbacks, so they must work without being called on the composer.
  const { type, touch, openRow, attach, detach } = composer;
  const letter = useStore(composer.store);
  const { sending } = letter;
  // A file still uploading counts as a change, even if the text is saved. During sending there is
  // no offer to save first.
  const leave = useUnsaved({
    isChanged: sending || letter.isUnsaved || letter.attachments.some(({ uploading }) => uploading),
    isSaving: sending,
    saveFirst: sending ? undefined : composer.save,
  });
  const cancel = () => composer.cancel(leave);
  useUnfinishedLetter(composer);

  // Runs at each focus, so a signature added in the settings can be picked up on return. The void
  // matters: an effect may return only a cleanup function, not a promise.
  useFocusEffect(() => void composer.loadSignature());
  // The effect does nothing but return composer.leave as its cleanup, which runs when the screen
  // unmounts.
  useEffect(() => composer.leave, [composer]);
  useEffect(() => {
    // A failed save is swallowed here, since nobody asked for it and an uncaught rejection would
    // follow otherwise.
    const save = () => void composer.save().catch(() => {});
    const stops = [onBackground(save), onForeground(save)]; // What got no answer waits for the network.
    // Without this the listeners would outlive the screen and go on saving a letter that is no
    // longer open.
    return () => {
      for (const stop of stops) stop();
    };
  }, [composer]);

  // The second handler catches failures of the picker only; a rejection from attach does not reach
  // this alert.
  const pick = () => pickFiles().then(attach, (failure) => alert('Attachment', getApiErrorMessage(failure)));
  const sendNow = () => {
    Keyboard.dismiss();
    void composer.send(leave);
  };
  // A name of blanks trims to an empty string, so the From line falls back to the bare address.
  const fullName = user?.fullName?.trim();
  // Null means that all may be written to. Anything else blocks Send and is shown under the
  // recipients.
  const refusal = useOutsideRefusal(recipientsOf(letter).map(({ email }) => email));
  // Waits for 'known', so the hint does not flash up during loading or stand beside the note about
  // a failed load. The test is on the plain text: markup without words counts as no signature.
  const lacksSignature = letter.signature === 'known' && !htmlToPlainSignature(letter.signatureHtml);

  return (
    <Screen>
      <ComposeBar
        mode={letter.mode}
        sending={sending}
        isRefused={refusal !== null}
        onCancel={cancel}
        onSend={sendNow}
      />
      <KeyboardAvoidingView behavior="padding" style={[styles.frame, sending && styles.sending]}>
        <ScrollArea contentContainerStyle={styles.form}>
          <Text style={styles.draft}>{letter.draftNote}</Text>
          <FieldRow label="From">
            <Text numberOfLines={2} style={styles.from}>
              {fullName ? `${fullName} <${user?.email}>` : user?.email}
            </Text>
          </FieldRow>
          <RecipientRows letter={letter} onType={type} onOpen={openRow} onFocus={touch} />
          <ErrorLine text={refusal} />
          <InputRow
            label="Subject"
            placeholder="Subject"
            value={letter.subject}
            onChangeText={(subject) => type({ subject })}
            onFocus={touch}
          />
          <ErrorLine text={faultOf(letter)} />
          <TextField
            text={letter.text}
            startsAtTop={letter.startsAtTop}
            onType={(text) => type({ text })}
            onFocus={touch}
          />
          {lacksSignature && (
            <Text style={styles.note}>
              No signature yet. Add one in{' '}
              <LinkInText title="Settings" style={styles.link} onPress={() => navigation.navigate('MailSettings')} />.
            </Text>
          )}
          {letter.signature === 'failed' && (
            <Text style={styles.note}>Could not load your signature. Sending asks for it again.</Text>
          )}
          {letter.quotedHtml !== '' && (
            <Text style={styles.note}>Original message will be quoted below your reply when sent.</Text>
          )}
          <AttachmentList attachments={letter.attachments} onRemove={detach} />
          <ComposeOptions
            wantsReceipt={letter.wantsReceipt}
            onAttach={pick}
            onWantReceipt={(wantsReceipt) => type({ wantsReceipt })}
          />
          <CancelButton testID="mail-discard" disabled={sending} onPress={cancel} />
          <RecipientCards to={letter.to} />
        </ScrollArea>
      </KeyboardAvoidingView>
    </Screen>
  );
}

/**
 * The draft note keeps its height while empty, so the fields below do not jump when it appears.
 */
const useStyles = paletteStyles((c) => ({
  frame: { flex: 1 },
  // Text that is typed now would not go out.
  sending: { opacity: 0.5, pointerEvents: 'none' },
  form: { gap: spacing.sm, padding: spacing.lg, paddingBottom: spacing.xxxl },
  draft: { minHeight: 16, ...typography.caption, fontWeight: '700', color: c.link },
  from: { flex: 1, paddingHorizontal: spacing.xs, ...typography.body, color: c.text },
  note: { ...typography.note, lineHeight: 19, color: c.muted },
  link: { fontWeight: '700', color: c.link },
}));
