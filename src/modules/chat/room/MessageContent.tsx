/*
 * Draws the inside of a message, the same for channel notes and chat bubbles. From top to bottom
 * come the forwarding line, the quoted message, the files and text, the reactions and the number
 * of replies. Deletion replaces only the files, the text and the failure line, while the other
 * parts still follow their own fields.
 */
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { ChatAttachment, ChatMessage } from '@/shared/chat';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { ServerImage } from '@/ui/ServerImage';

import { isImageAttachment } from '../format';
import { isUnsent } from '../store/merge';
import { Reactions } from './Reactions';

/**
 * Here canBeDone is only passed on to Reactions, which offers the "Done" chip.
 */
type Props = { message: ChatMessage; canBeDone: boolean };

/** What somebody has written, with all that came with it and followed. */
export function MessageContent({ message, canBeDone }: Props) {
  const styles = useStyles();
  // A message without replyCount counts as having 0 replies, so the comparison further down needs
  // no test for undefined.
  const {
    isForwarded,
    forwardedFromName,
    replyToId,
    deletedAt,
    attachments,
    body,
    replyCount = 0,
    _status,
    _refusal,
  } = message;
  return (
    <>
      {isForwarded && (
        <Text style={styles.small}>{forwardedFromName ? `Forwarded from ${forwardedFromName}` : 'Forwarded'}</Text>
      )}
      {replyToId && <Quote message={message} />}
      {deletedAt ? (
        <Text style={styles.deleted}>Message deleted</Text>
      ) : (
        <>
          {attachments.map((file, index) => (
            <Attachment key={file.id} file={file} message={message} index={index} />
          ))}
          {body !== '' && <Text style={styles.body}>{body}</Text>}
          {_status === 'failed' && <ErrorLine text={_refusal ?? null} />}
        </>
      )}
      <Reactions message={message} canBeDone={canBeDone} />
      {replyCount > 0 && (
        <Text style={styles.small}>
          {replyCount} {replyCount === 1 ? 'reply' : 'replies'}
        </Text>
      )}
    </>
  );
}

/**
 * The quoted name and text are fields of the replying message itself, so the quote can be drawn
 * even when the answered message is not in the list.
 */
function Quote({ message: { replyToSenderName, replyToBody } }: Pick<Props, 'message'>) {
  const styles = useStyles();
  return (
    <View style={styles.quote}>
      <Text numberOfLines={1} style={styles.quoteName}>
        {replyToSenderName || 'Message'}
      </Text>
      <Text numberOfLines={2} style={styles.quoteText}>
        {replyToBody || '…'}
      </Text>
    </View>
  );
}

function Attachment({ file, message, index }: { file: ChatAttachment; index: number } & Pick<Props, 'message'>) {
  const styles = useStyles();
  // Files that are not images appear by name, and so does an image in an unsent message, since the
  // address below is built from the message's id.
  if (!isImageAttachment(file.contentType) || isUnsent(message))
    return <Text style={styles.body}>📎 {file.filename}</Text>;
  // The index is the file's place in message.attachments. Filtering or sorting that list before it
  // is mapped would make the address point at another file.
  const address = apiClient.chatAttachmentUrl(message.spaceId, message.id, index);
  return (
    <View style={styles.picture}>
      <ServerImage address={address} label={file.filename} style={{ width: '100%', height: '100%' }} />
    </View>
  );
}

/**
 * The picture box has a fixed height of 160, so a row does not change its height when the image
 * arrives.
 */
const useStyles = paletteStyles((c) => ({
  small: { ...typography.caption, color: c.text2 },
  body: { ...typography.body, lineHeight: 22, color: c.text },
  deleted: { ...typography.text, fontStyle: 'italic', color: c.muted },
  quote: { paddingLeft: spacing.sm, borderLeftWidth: 3, borderLeftColor: c.accent },
  quoteName: { ...typography.note, fontWeight: '700', color: c.text },
  quoteText: { ...typography.note, lineHeight: 18, color: c.text2 },
  picture: { width: 220, maxWidth: '100%', height: 160, overflow: 'hidden', borderRadius: 12, backgroundColor: c.line },
}));
