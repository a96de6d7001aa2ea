import Copy from 'lucide-react-native/icons/copy';
import Link from 'lucide-react-native/icons/link';
import Video from 'lucide-react-native/icons/video';
import { Text, View } from 'react-native';

import { meetShareUrl } from '@/api/meet';
import type { MeetRoom } from '@/shared/meet';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { Pill } from '@/ui/Pill';

import { dateOf, meetDateBadge, meetWhenLine } from './format';
import { IconText } from './IconText';
import { Card, GOLD, GoldButton, ON_GOLD, OutlineButton } from './kit';
import { statusPill } from './tones';

type Props = {
  room: MeetRoom;
  /** The link that was copied last. */
  copied: string | null;
  onCopy: (link: string) => void;
  onStart: () => void;
};

export function MeetUpcomingCard({ room, copied, onCopy, onStart }: Props) {
  const styles = useStyles();
  const { dark, muted } = useCalPalette();
  const { dow, day } = meetDateBadge(dateOf(room));
  const { label, ...tone } = statusPill(room.status, dark);
  const link = meetShareUrl(room);
  return (
    <Card>
      <View style={styles.row}>
        <View style={styles.date}>
          <Text style={styles.dow}>{dow}</Text>
          <Text style={styles.day}>{day}</Text>
        </View>
        <View style={styles.about}>
          <View style={styles.head}>
            <Text style={styles.title}>{room.title}</Text>
            <Pill text={label} {...tone} />
          </View>
          <Text style={styles.when}>{meetWhenLine(room)}</Text>
          <View style={styles.code}>
            <IconText icon={Link} text={room.code} color={muted} />
          </View>
        </View>
      </View>
      <View style={styles.buttons}>
        <OutlineButton title={copied === link ? 'Link copied' : 'Copy link'} icon={Copy} onPress={() => onCopy(link)} />
        <GoldButton title="Start" icon={Video} onPress={onStart} />
      </View>
    </Card>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', gap: spacing.md },
  date: {
    alignItems: 'center',
    alignSelf: 'flex-start',
    width: 52,
    paddingVertical: 6,
    borderRadius: 12,
    backgroundColor: GOLD,
  },
  dow: { fontSize: 11, fontWeight: '700', color: ON_GOLD },
  day: { fontSize: 22, lineHeight: 26, fontWeight: '700', fontVariant: ['tabular-nums'], color: ON_GOLD },
  about: { flex: 1, alignItems: 'flex-start', gap: spacing.xs },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
  title: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: '700', color: c.text },
  when: { fontSize: 14, lineHeight: 20, color: c.text2 },
  code: {
    marginTop: 2,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: c.line2,
  },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
}));
