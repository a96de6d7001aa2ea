import { Text, View } from 'react-native';

import type { MailItem } from '@/shared/mail';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';

import { Avatar } from '../Avatar';
import { displayName, displayNames, displaySubject, formatFullDate } from '../format';

const readers = ({ to, cc = [], bcc = [] }: MailItem) =>
  `to ${displayNames(to)}${cc.length > 0 ? ` · cc ${displayNames(cc)}` : ''}${bcc.length > 0 ? ` · bcc ${displayNames(bcc)}` : ''}`;

/** What a message is about, who wrote it when, and to whom. */
export function MessageHead({ message }: { message: MailItem }) {
  const styles = useStyles();
  const { email, name } = message.from;
  const sentAt = formatFullDate(message.sentAt).replace(/\s(?=\D+$)/, '\u00a0'); // "AM" stays with its time.
  return (
    <>
      <Heading text={displaySubject(message)} style={styles.subject} />
      <View style={styles.sender}>
        <Avatar email={email} name={name} size={44} />
        <View style={styles.texts}>
          <View style={styles.line}>
            <Text numberOfLines={2} style={styles.name}>
              {displayName(email, name)}
            </Text>
            <Text style={styles.date}>{sentAt}</Text>
          </View>
          <Text numberOfLines={1} style={styles.small}>
            {email}
          </Text>
          <Text numberOfLines={3} style={styles.small}>
            {readers(message)}
          </Text>
        </View>
      </View>
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  subject: { fontSize: 22, fontWeight: '700', lineHeight: 28, color: c.text },
  sender: { flexDirection: 'row', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.sm },
  name: { flexGrow: 1, flexShrink: 1, ...typography.body, fontWeight: '700', lineHeight: 20, color: c.text },
  // The day stands above the time.
  date: { maxWidth: 130, textAlign: 'right', ...typography.caption, lineHeight: 16, color: c.muted },
  small: { ...typography.note, lineHeight: 18, color: c.text2 },
}));
