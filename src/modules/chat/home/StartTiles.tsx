import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Pill } from '@/ui/Pill';
import { SideBySide } from '@/ui/SideBySide';
import { Tappable } from '@/ui/Tappable';

type Props = { onChannel: (privacy: 'public' | 'private') => void; onDm: () => void; onMeet: () => void };

const FEATURES = ['Threads', 'Mentions', 'Reactions', 'Edits', 'Attachments'];

export function StartTiles({ onChannel, onDm, onMeet }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.section}>
      <Heading text="Start a conversation" style={styles.heading} />
      <Text style={styles.muted}>Every conversation has</Text>
      <SideBySide>
        {FEATURES.map((feature) => (
          <Pill key={feature} text={feature} />
        ))}
      </SideBySide>
      <Tile
        title="Public channel"
        body="Anyone in the organisation can find it and join."
        onPress={() => onChannel('public')}
      />
      <Tile
        title="Private channel"
        body="Only members can see it. Posts notify members only."
        onPress={() => onChannel('private')}
      />
      <Tile title="Direct message" body="Talk with one person, or start a small group." onPress={onDm} />
      <Tile
        title="Meet"
        body="Jump from any conversation into a video call."
        testID="chat-meet-tile"
        onPress={onMeet}
      />
    </View>
  );
}

function Tile({ title, body, ...touch }: { title: string; body: string; onPress: () => void; testID?: string }) {
  const styles = useStyles();
  return (
    <Tappable label={`${title}. ${body}`} style={({ pressed }) => [styles.tile, pressed && styles.pressed]} {...touch}>
      <Text style={styles.tileTitle}>{title}</Text>
      <Text style={styles.tileBody}>{body}</Text>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  section: { gap: spacing.md, marginTop: spacing.sm },
  heading: { fontSize: 20, fontWeight: '800', letterSpacing: -0.2, color: c.text },
  muted: { ...typography.detail, color: c.muted },
  tile: {
    gap: 2,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.panel,
  },
  pressed: { backgroundColor: c.sel },
  tileTitle: { ...typography.body, fontWeight: '700', color: c.text },
  tileBody: { ...typography.detail, lineHeight: 20, color: c.text2 },
}));
