import Paperclip from 'lucide-react-native/icons/paperclip';
import Star from 'lucide-react-native/icons/star';
import { StyleSheet, Text, View } from 'react-native';

import type { MailFolder, MailSummary } from '@/shared/mail';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { Tappable } from '@/ui/Tappable';

import { Avatar } from '../Avatar';
import { displayName, displaySubject, formatListDate, rowParty, subjectSlug } from '../format';
import { useMailStore } from '../mail.store';

type Props = { folder: MailFolder; message: MailSummary; today: Date; hasStar: boolean; onOpen: () => void };

export function MailRow({ folder, message, today, hasStar, onOpen }: Props) {
  const styles = useStyles();
  const palette = useCalPalette();
  const party = rowParty(folder, message);
  const { read, starred, hasAttachments, snippet } = message;
  const name = displayName(party.email, party.name);
  const date = formatListDate(message.sentAt, today);

  return (
    <View style={[styles.row, !read && styles.unreadRow]}>
      <Tappable
        label={displaySubject(message)}
        description={[!read && 'Unread', name, date, hasAttachments && 'With attachments', snippet]}
        testID={`mail-row-${subjectSlug(message.subject)}`}
        onPress={onOpen}
        style={({ pressed }) => [styles.message, pressed && styles.pressed]}
      >
        <Avatar email={party.email} name={party.name} size={42} />
        <View style={styles.texts}>
          <View style={styles.line}>
            <Text numberOfLines={1} style={[styles.party, !read && styles.unreadParty]}>
              {name}
            </Text>
            <Text style={styles.date}>{date}</Text>
          </View>
          <View style={styles.line}>
            <Text numberOfLines={1} style={[styles.subject, !read && styles.unreadSubject]}>
              {displaySubject(message)}
            </Text>
            {hasAttachments && <Icon icon={Paperclip} color={palette.muted} size={14} />}
          </View>
          <Text numberOfLines={1} style={styles.snippet}>
            {snippet}
          </Text>
        </View>
      </Tappable>
      <View style={styles.star}>
        {hasStar && (
          <IconButton
            icon={Star}
            label={starred ? 'Unstar' : 'Star'}
            of={displaySubject(message)}
            color={starred ? palette.accent : palette.muted}
            filled={starred}
            onPress={() => useMailStore.getState().toggleStar(message)}
          />
        )}
      </View>
    </View>
  );
}

const STAR_ROOM = 52;

const useStyles = paletteStyles((c) => ({
  row: {
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: c.line,
    backgroundColor: c.card,
  },
  unreadRow: { backgroundColor: c.raised },
  message: {
    flexDirection: 'row',
    gap: spacing.md,
    paddingVertical: spacing.md,
    paddingLeft: spacing.lg,
    paddingRight: STAR_ROOM,
  },
  // The star lies on top of the row, since a button can't stand inside another one.
  star: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    alignItems: 'center',
    justifyContent: 'center',
    width: STAR_ROOM,
  },
  pressed: { backgroundColor: c.sel },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  party: { flex: 1, ...typography.body, color: c.text },
  unreadParty: { fontWeight: '700' },
  date: { ...typography.caption, color: c.muted },
  subject: { flexShrink: 1, ...typography.detail, color: c.text2 },
  unreadSubject: { fontWeight: '600', color: c.text },
  snippet: { minHeight: 18, ...typography.note, lineHeight: 18, color: c.muted },
}));
