import { useFocusEffect } from '@react-navigation/native';
import { Text } from 'react-native';

import type { ChatSpace } from '@/shared/chat';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Heading } from '@/ui/Heading';
import { keepFresh } from '@/ui/loading/keepFresh';
import { useToday } from '@/ui/loading/useToday';

import { bareName } from '../format';
import { useChatStore } from '../store/chat.store';
import { EMPTY_MESSAGES } from '../store/state';
import { HomeCard } from './HomeCard';
import { noteBurst, noteStamp } from './noteBurst';

function describe({ visibility, memberCount, topic, description, lastMessagePreview }: ChatSpace) {
  const privacy = visibility === 'private' ? 'Private' : 'Public';
  const members = memberCount <= 1 ? 'only you' : `${memberCount} members`;
  const about = [topic, description, lastMessagePreview].map((text) => text?.trim()).find(Boolean);
  return [`${privacy} channel`, members, about].filter(Boolean).join(' · ');
}

/** The channel in which somebody wrote last, with what they wrote. */
export function LatestChannel({ space, onOpen }: { space: ChatSpace; onOpen: () => void }) {
  const today = useToday();
  const styles = useStyles();
  const { id } = space;
  const name = bareName(space.name ?? '');
  const messages = useChatStore((s) => s.messagesBySpace[id] ?? EMPTY_MESSAGES);
  const loadMessages = useChatStore((s) => s.loadMessages);
  useFocusEffect(() => keepFresh(() => loadMessages(id)));

  const burst = noteBurst(messages);
  const [first] = burst;
  return (
    <HomeCard title="Pick up where you left off">
      <Heading text={name} style={styles.name} />
      <Text style={styles.about}>{describe(space)}</Text>
      {burst.map((note) => (
        <Text key={note.id} style={styles.note}>
          {note.body}
        </Text>
      ))}
      {first ? (
        <Text style={styles.stamp}>
          {noteStamp(first.createdAt, today)} · {burst.length === 1 ? '1 note' : `${burst.length} notes`}
        </Text>
      ) : (
        space.lastMessagePreview && (
          <Text numberOfLines={3} style={styles.note}>
            {space.lastMessagePreview}
          </Text>
        )
      )}
      <AccentButton title={`Open ${name}`} testID="chat-open-latest" onPress={onOpen} />
    </HomeCard>
  );
}

const useStyles = paletteStyles((c) => ({
  name: { fontSize: 22, fontWeight: '800', letterSpacing: -0.3, color: c.text },
  about: { ...typography.detail, lineHeight: 20, color: c.text2 },
  note: { ...typography.body, lineHeight: 22, color: c.text },
  stamp: { ...typography.note, color: c.muted },
}));
