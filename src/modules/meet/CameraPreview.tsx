import { StyleSheet, Text, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';

import { initial } from '@/shared/directory';
import { GOLD, HUES, ON_GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Avatar } from '@/ui/Avatar';

import { mediaLine } from './format';

type Props = {
  name: string;
  /** Whether the media service answers, once that is known. */
  reachable?: boolean;
  cameraOn: boolean;
  tall?: boolean;
};

/** A place for the person's own picture. It does not ask for the camera yet. */
export function CameraPreview({ name, reachable, cameraOn, tall = false }: Props) {
  const [ink, ground] = reachable ? ['#6FD39A', '#12301F'] : ['#FF8A66', '#3A1712'];
  return (
    <View style={[styles.tile, { height: tall ? 320 : 210 }]}>
      <Ring />
      {reachable !== undefined && (
        <View style={[styles.media, { backgroundColor: ground }]}>
          <View style={[styles.dot, { backgroundColor: ink }]} />
          <Text style={[styles.mediaText, { color: ink }]}>{mediaLine(reachable)}</Text>
        </View>
      )}
      {cameraOn ? (
        <Text style={styles.placeholder}>[Camera preview]</Text>
      ) : (
        <View style={styles.off}>
          <Avatar letters={initial(name)} background={GOLD} color={ON_GOLD} size={88} />
          <Text style={styles.offText}>Camera is off</Text>
        </View>
      )}
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
    </View>
  );
}

const ARCS = [
  ['M50 10a40 40 0 0 1 40 40', GOLD],
  ['M90 50a40 40 0 0 1-40 40', HUES.red],
  ['M50 90a40 40 0 0 1-40-40', HUES.blue],
  ['M10 50a40 40 0 0 1 40-40', HUES.green],
] as const;

const Ring = () => (
  <View aria-hidden style={styles.ring}>
    <Svg width={190} height={190} viewBox="0 0 100 100">
      {ARCS.map(([shape, color]) => (
        <Path key={color} d={shape} fill="none" stroke={color} strokeWidth={9} />
      ))}
    </Svg>
  </View>
);

const styles = StyleSheet.create({
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    overflow: 'hidden',
    backgroundColor: '#0c1430',
  },
  ring: { position: 'absolute', right: -50, bottom: -60, opacity: 0.55 },
  media: {
    position: 'absolute',
    top: spacing.md,
    right: spacing.md,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    borderRadius: 999,
  },
  dot: { width: 8, height: 8, borderRadius: 4 },
  mediaText: { ...typography.caption, lineHeight: 26, fontWeight: '600' },
  placeholder: { ...typography.text, color: 'rgba(255,255,255,0.5)' },
  off: { alignItems: 'center', gap: spacing.md },
  offText: { ...typography.detail, color: 'rgba(255,255,255,0.75)' },
  name: {
    position: 'absolute',
    left: spacing.md,
    bottom: spacing.md,
    maxWidth: '70%',
    paddingHorizontal: 10,
    borderRadius: 8,
    overflow: 'hidden',
    ...typography.note,
    lineHeight: 28,
    fontWeight: '600',
    color: '#ffffff',
    backgroundColor: 'rgba(6,10,26,0.78)',
  },
});
