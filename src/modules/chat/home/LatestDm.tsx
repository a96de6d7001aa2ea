import { Text, View } from 'react-native';

import type { ChatSpace } from '@/shared/chat';
import { initials } from '@/shared/directory';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Avatar } from '@/ui/Avatar';
import { useToday } from '@/ui/loading/useToday';
import { QuietButton } from '@/ui/QuietButton';
import { Tappable } from '@/ui/Tappable';

import { formatChatTime } from '../format';
import { useSpaceNames } from '../useSpaceNames';
import { HomeCard } from './HomeCard';

type Props = { space?: ChatSpace; onOpen: (space: ChatSpace) => void; onNew: () => void };

/** The last person who wrote, and the way to others. */
export function LatestDm({ space, onOpen, onNew }: Props) {
  const today = useToday();
  const styles = useStyles();
  const nameOf = useSpaceNames();
  const name = space && nameOf(space);
  const preview = space?.lastMessagePreview || 'No messages yet';
  const time = formatChatTime(space?.lastMessageAt, today);
  return (
    <HomeCard title="Direct messages">
      {space && name && (
        <Tappable label={name} description={[preview, time]} onPress={() => onOpen(space)} style={styles.person}>
          <Avatar letters={initials(name)} background="#7FB603" color="#0F1A00" size={42} />
          <View style={styles.texts}>
            <View style={styles.line}>
              <Text numberOfLines={1} style={styles.name}>
                {name}
              </Text>
              <Text style={styles.time}>{time}</Text>
            </View>
            <Text numberOfLines={2} style={styles.preview}>
              {preview}
            </Text>
          </View>
        </Tappable>
      )}
      <QuietButton title="New direct message" testID="chat-new-dm" onPress={onNew} />
    </HomeCard>
  );
}

const useStyles = paletteStyles((c) => ({
  person: {
    flexDirection: 'row',
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.card,
  },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  name: { flex: 1, ...typography.body, fontWeight: '700', color: c.text },
  time: { ...typography.caption, color: c.muted },
  preview: { ...typography.detail, lineHeight: 20, color: c.text2 },
}));
