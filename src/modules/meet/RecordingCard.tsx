import Play from 'lucide-react-native/icons/play';
import Trash2 from 'lucide-react-native/icons/trash-2';
import { Text, View } from 'react-native';

import type { MeetRecording } from '@/shared/meet';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';

import { formatDuration, formatMeetWhen, recordingStatusLabel } from './format';
import { Card, OutlineButton } from './kit';

type Props = { recording: MeetRecording; fetching: boolean; onPlay: () => void; onDelete: () => void };

export function RecordingCard({ recording, fetching, onPlay, onDelete }: Props) {
  const styles = useStyles();
  const { roomTitle, createdAt, durationSec } = recording;
  const facts = [recordingStatusLabel(recording), formatMeetWhen(createdAt)];
  if (durationSec != null) facts.push(formatDuration(durationSec));
  return (
    <Card>
      <View style={styles.texts}>
        <Text style={styles.title}>{roomTitle || 'Recording'}</Text>
        <Text style={styles.facts}>{facts.join(' · ')}</Text>
      </View>
      <View style={styles.buttons}>
        <OutlineButton title="Play" icon={Play} loading={fetching} onPress={onPlay} />
        <OutlineButton title="Delete" icon={Trash2} onPress={onDelete} />
      </View>
    </Card>
  );
}

const useStyles = paletteStyles((c) => ({
  texts: { gap: 2 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: c.text },
  facts: { fontSize: 14, lineHeight: 20, color: c.text2 },
  buttons: { flexDirection: 'row', gap: spacing.sm },
}));
