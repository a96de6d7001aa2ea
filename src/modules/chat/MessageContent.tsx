import Check from 'lucide-react-native/icons/check';
import Pin from 'lucide-react-native/icons/pin';
import Star from 'lucide-react-native/icons/star';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { useAuthStore } from '@/session/auth.store';
import type { ChatAttachment, ChatMessage } from '@/shared/chat';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { ServerImage } from '@/ui/ServerImage';
import { Tappable } from '@/ui/Tappable';

import { useChatStore } from './chat.store';
import { formatMessageTime, isImageAttachment, userReacted } from './format';
import { GOLD } from './kit';
import { isUnsent } from './merge';

const DONE = '✅';

type Props = { message: ChatMessage; isMine: boolean; isChannel: boolean; canBeDone: boolean };

export function MessageContent({ message, isMine, isChannel, canBeDone }: Props) {
  const styles = useStyles();
  const { isForwarded, forwardedFromName, deletedAt, attachments, body, replyCount = 0 } = message;
  return (
    <>
      {isForwarded && (
        <Text style={styles.small}>{forwardedFromName ? `Forwarded from ${forwardedFromName}` : 'Forwarded'}</Text>
      )}
      {message.replyToId && <Quote message={message} />}
      {deletedAt ? (
        <Text style={styles.deleted}>Message deleted</Text>
      ) : (
        <>
          {attachments.map((file, index) => (
            <Attachment key={file.id} file={file} message={message} index={index} />
          ))}
          {body !== '' && <Text style={styles.body}>{body}</Text>}
        </>
      )}
      <Reactions message={message} canBeDone={canBeDone} />
      {replyCount > 0 && (
        <Text style={styles.small}>
          {replyCount} {replyCount === 1 ? 'reply' : 'replies'}
        </Text>
      )}
      <Meta message={message} isMine={isMine} isChannel={isChannel} />
    </>
  );
}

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
  if (!isImageAttachment(file.contentType) || isUnsent(message))
    return <Text style={styles.body}>📎 {file.filename}</Text>;
  const address = apiClient.chatAttachmentUrl(message.spaceId, message.id, index);
  return (
    <View style={styles.picture}>
      <ServerImage address={address} label={file.filename} style={{ width: '100%', height: '100%' }} />
    </View>
  );
}

function Reactions({ message, canBeDone }: Pick<Props, 'message' | 'canBeDone'>) {
  const styles = useStyles();
  const react = useChatStore((s) => s.react);
  const myId = useAuthStore((s) => s.user?.id);
  const { id, spaceId, reactions } = message;
  const given = Object.entries(reactions).filter(([, userIds]) => userIds.length > 0);
  if (given.length === 0 && !canBeDone) return null;
  return (
    <View style={styles.reactions}>
      {given.map(([emoji, { length }]) => {
        const text = `${emoji === DONE ? 'Done' : emoji} ${length}`;
        const isMine = userReacted(reactions, emoji, myId);
        return <ReactionChip key={emoji} text={text} highlighted={isMine} onPress={() => react(spaceId, id, emoji)} />;
      })}
      {canBeDone && <ReactionChip text="Done" testID="chat-react-done" onPress={() => react(spaceId, id, DONE)} />}
    </View>
  );
}

type ChipProps = { text: string; highlighted?: boolean; onPress: () => void; testID?: string };

function ReactionChip({ text, highlighted = false, onPress, testID }: ChipProps) {
  const styles = useStyles();
  return (
    <Tappable
      label={text}
      aria-pressed={highlighted}
      testID={testID}
      hitSlop={6}
      onPress={onPress}
      style={[styles.reaction, highlighted && styles.myReaction]}
    >
      <Text style={styles.reactionText}>{text}</Text>
    </Tappable>
  );
}

function Meta({ message, isMine, isChannel }: Omit<Props, 'canBeDone'>) {
  const styles = useStyles();
  const palette = useCalPalette();
  const { saved, pinned, editedAt, deletedAt, createdAt, _status } = message;
  return (
    <View style={styles.meta}>
      {saved && <Icon icon={Star} color={palette.link} size={12} filled />}
      {pinned && <Icon icon={Pin} color={palette.link} size={12} />}
      {editedAt && !deletedAt && <Text style={styles.time}>edited</Text>}
      <Text style={styles.time}>{formatMessageTime(createdAt)}</Text>
      {isMine && _status === 'sending' && <Text style={styles.time}>sending</Text>}
      {isMine && _status === 'failed' && <Text style={styles.failed}>failed · tap to retry</Text>}
      {isMine && !_status && !isChannel && <Icon icon={Check} color={palette.muted} size={12} />}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  small: { fontSize: 12, color: c.text2 },
  body: { fontSize: 16, lineHeight: 22, color: c.text },
  deleted: { fontSize: 15, fontStyle: 'italic', color: c.muted },
  quote: { paddingLeft: spacing.sm, borderLeftWidth: 3, borderLeftColor: GOLD },
  quoteName: { fontSize: 13, fontWeight: '700', color: c.text },
  quoteText: { fontSize: 13, lineHeight: 18, color: c.text2 },
  picture: { width: 220, maxWidth: '100%', height: 160, overflow: 'hidden', borderRadius: 12, backgroundColor: c.line },
  reactions: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  reaction: {
    justifyContent: 'center',
    minHeight: 28,
    paddingHorizontal: 10,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  myReaction: { borderColor: GOLD, backgroundColor: c.sel },
  reactionText: { fontSize: 13, fontWeight: '600', color: c.text },
  meta: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  time: { fontSize: 12, color: c.muted },
  failed: { fontSize: 12, fontWeight: '600', color: c.danger },
}));
