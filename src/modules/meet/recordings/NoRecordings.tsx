import Play from 'lucide-react-native/icons/play';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { HUES, ON_GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Icon } from '@/ui/Icon';

import { Card } from '../kit';

const STEPS = [
  {
    background: HUES.red,
    color: '#FFFFFF',
    title: 'Start from host controls',
    text: 'In a live meeting, the host turns recording on and off.',
  },
  {
    background: HUES.blue,
    color: '#0A0F1F',
    title: 'Recorded on the server',
    text: 'The meeting server makes the file, not anyone’s browser.',
  },
  {
    background: HUES.green,
    color: '#0A0F1F',
    title: 'Watch it here',
    text: 'Playback stays inside Meet, behind your Quorvane sign-in.',
  },
];

export function NoRecordings() {
  const styles = useStyles();
  return (
    <View style={styles.list}>
      <View aria-hidden style={styles.picture}>
        <Text style={styles.rec}>REC</Text>
        <View style={styles.play}>
          <Icon icon={Play} color={ON_GOLD} size={28} filled />
        </View>
      </View>
      <Heading text="No recordings yet" style={styles.title} />
      <Text style={styles.text}>
        Hosts can record during a live meeting. Recordings land here, and they play right inside Meet.
      </Text>
      {STEPS.map(({ title, text, background, color }, index) => (
        <Card key={title}>
          <View style={styles.step}>
            <Text style={[styles.number, { backgroundColor: background, color }]}>{index + 1}</Text>
            <View style={styles.texts}>
              <Text style={styles.stepTitle}>{title}</Text>
              <Text style={styles.text}>{text}</Text>
            </View>
          </View>
        </Card>
      ))}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  list: { gap: spacing.md },
  picture: {
    alignItems: 'center',
    justifyContent: 'center',
    height: 170,
    borderRadius: 20,
    backgroundColor: '#10182E',
  },
  rec: {
    position: 'absolute',
    top: spacing.md,
    left: spacing.md,
    paddingHorizontal: 8,
    borderRadius: 6,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 22,
    fontWeight: '700',
    letterSpacing: 0.6,
    color: '#ffffff',
    backgroundColor: '#c53a12',
  },
  play: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 64,
    height: 64,
    borderRadius: 32,
    backgroundColor: c.accent,
  },
  title: { ...typography.heading, color: c.text },
  text: { ...typography.detail, lineHeight: 20, color: c.text2 },
  step: { flexDirection: 'row', gap: spacing.md },
  number: {
    width: 28,
    height: 28,
    borderRadius: 14,
    overflow: 'hidden',
    textAlign: 'center',
    lineHeight: 28,
    ...typography.detail,
    fontWeight: '700',
  },
  texts: { flex: 1, gap: 2 },
  stepTitle: { ...typography.text, fontWeight: '700', color: c.text },
}));
