/*
 * Shows the writing area of a room: the message being answered or changed, the attached files, and
 * the line with the field and its buttons. The draft itself lives in the composer object that the
 * screen passes in, so these parts keep no text or file list of their own. Typing goes out through
 * write and comes back as text. A picked file is uploaded first, and only the server's answer is
 * handed to attach.
 */
import Paperclip from 'lucide-react-native/icons/paperclip';
import X from 'lucide-react-native/icons/x';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { ActivityIndicator, Text, TextInput, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { apiClient } from '@/api/client';
import { pickFiles, type UploadFile } from '@/platform/files/pickFiles';
import { pickMedia } from '@/platform/files/pickMedia';
import { keysGoTo } from '@/platform/keys/keysGoOn';
import { goOnWriting, sendOnEnter } from '@/platform/keys/writing';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { menu } from '@/ui/dialogs/dialogs';
import { IconButton } from '@/ui/IconButton';
import { useAction } from '@/ui/loading/useAction';

import type { Composing } from './useComposer';

/** How many files one message can carry. */
const MOST_FILES = 10;

/**
 * The composer is made by the screen and not here, so the draft does not depend on this component
 * staying mounted.
 */
type Props = { spaceId: string; roomName: string; composer: Composing };

export function Composer({ spaceId, roomName, composer }: Props) {
  const styles = useStyles();
  const { muted } = useCalPalette();
  const { text, canSend, saving, write, target } = composer;
  const field = useRef<TextInput>(null);
  // Runs once after mounting, when the ref is already set. Whatever keysGoTo returns becomes the
  // cleanup of the effect, so the arrow must go on returning it.
  useLayoutEffect(() => keysGoTo(field.current), []);
  // Picking a message to answer or edit moves the focus into the field. Leaving the target also
  // runs this effect, but then it does nothing.
  useEffect(() => {
    if (target) field.current?.focus();
  }, [target]);
  // The button and the Enter key both end here. The button is disabled by canSend, but a key press
  // does not pass through the button, so the key handler has to test canSend itself.
  const send = () => {
    composer.send();
    goOnWriting(field.current);
  };
  return (
    <SafeAreaView edges={['bottom']} style={styles.composer}>
      <TargetStrip composer={composer} />
      <AttachedFiles composer={composer} />
      <View style={styles.line}>
        <AttachButton spaceId={spaceId} composer={composer} />
        <TextInput
          ref={field}
          accessibilityLabel="Message"
          placeholder={`Message ${roomName || 'chat'}`}
          placeholderTextColor={muted}
          multiline
          value={text}
          onChangeText={write}
          onKeyPress={(event) => sendOnEnter(event, () => canSend && send())}
          style={styles.input}
        />
        <AccentButton title="Send" compact testID="chat-send" disabled={!canSend} loading={saving} onPress={send} />
      </View>
    </SafeAreaView>
  );
}

function AttachButton({ spaceId, composer }: Pick<Props, 'spaceId' | 'composer'>) {
  // The picker comes in as a function and is called inside the action, so that the running state
  // and the failure message cover the picking as well as the upload.
  const attach = async (pick: () => Promise<UploadFile[]>) => {
    // Only the first file is taken. An empty list, when nothing was picked, leaves file undefined
    // and the action ends without an upload.
    const [file] = await pick();
    // The upload is awaited before attach is called, so a failed upload adds nothing to the
    // composer.
    if (file) composer.attach([await apiClient.uploadChatAttachment(spaceId, file)]);
  };
  const upload = useAction(attach, 'Could not attach file.', { alert: 'Upload failed' });
  const choose = () =>
    menu(
      [
        { label: 'Photo / Video', onPress: () => upload.run(() => pickMedia({ videos: true })) },
        { label: 'Document', onPress: () => upload.run(() => pickFiles({ multiple: false })) },
      ],
      'Attach',
    );
  // The spinner takes the place of the button, so no second upload can be started from here while
  // one is running. Its fixed width holds a place in the line.
  if (upload.running) return <ActivityIndicator accessibilityLabel="Attaching" color={GOLD} style={{ width: 42 }} />;
  // Each run adds at most one file, so the limit can't be passed in one step: with 9 attached the
  // button still works, and with 10 it is disabled.
  return (
    <IconButton icon={Paperclip} label="Attach" disabled={composer.attachments.length >= MOST_FILES} onPress={choose} />
  );
}

/** Which message is answered or changed. */
function TargetStrip({ composer: { target, leaveTarget } }: Pick<Props, 'composer'>) {
  const styles = useStyles();
  if (!target) return null;
  // Anything but 'edit' is shown as a reply. A message without text, such as one that has only
  // files, is shown as '…', and leaveTarget ends either purpose.
  const { purpose, message } = target;
  return (
    <View style={styles.strip}>
      <View style={styles.stripTexts}>
        <Text numberOfLines={1} style={styles.stripTitle}>
          {purpose === 'edit' ? 'Editing message' : `Replying to ${message.senderName || 'message'}`}
        </Text>
        <Text numberOfLines={1} style={styles.stripText}>
          {message.body || '…'}
        </Text>
      </View>
      <IconButton icon={X} label={purpose === 'edit' ? 'Cancel editing' : 'Cancel reply'} onPress={leaveTarget} />
    </View>
  );
}

/**
 * Files are removed by id and not by position, so a press takes away the right one even if the
 * list has changed meanwhile.
 */
function AttachedFiles({ composer: { attachments, detach } }: Pick<Props, 'composer'>) {
  const styles = useStyles();
  // Without files the whole box is left out, because its top padding would otherwise leave a gap
  // above the field.
  if (attachments.length === 0) return null;
  return (
    <View style={styles.files}>
      {attachments.map(({ id, filename }) => (
        <View key={id} style={styles.file}>
          <Text numberOfLines={1} style={styles.filename}>
            {filename}
          </Text>
          <IconButton icon={X} label={`Remove ${filename}`} onPress={() => detach(id)} />
        </View>
      ))}
    </View>
  );
}

/**
 * The field's numbers belong together: one line of 20, two paddings of 11 and two borders of 1
 * make the minHeight of 44, and the radius of 22 is half of that. The maxHeight of 132 leaves 108
 * for text, which is five lines and part of a sixth. The lineHeight must come after the typography
 * spread, or the spread could override it.
 */
const useStyles = paletteStyles((c) => ({
  composer: { borderTopWidth: 1, borderTopColor: c.line, backgroundColor: c.nav },
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: spacing.sm, padding: spacing.sm },
  input: {
    flex: 1,
    minHeight: 44,
    maxHeight: 132,
    paddingHorizontal: 14,
    paddingVertical: 11,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.input,
    ...typography.body,
    lineHeight: 20,
    color: c.text,
  },
  strip: { flexDirection: 'row', alignItems: 'center', paddingLeft: spacing.lg, paddingTop: spacing.xs },
  stripTexts: { flex: 1, paddingLeft: spacing.md, borderLeftWidth: 3, borderLeftColor: c.accent },
  stripTitle: { ...typography.note, fontWeight: '700', color: c.text },
  stripText: { ...typography.note, color: c.text2 },
  files: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    paddingTop: spacing.sm,
  },
  file: {
    flexDirection: 'row',
    alignItems: 'center',
    maxWidth: '100%',
    paddingLeft: spacing.md,
    borderRadius: 12,
    backgroundColor: c.sel,
  },
  filename: { flexShrink: 1, ...typography.detail, color: c.text },
}));
