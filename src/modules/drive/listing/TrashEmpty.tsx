import Trash2 from 'lucide-react-native/icons/trash';
import { Text, View } from 'react-native';
import { Circle, Svg } from 'react-native-svg';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { HUES } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Icon } from '@/ui/Icon';
import { QuietButton } from '@/ui/QuietButton';

/** Each colour's part of the ring begins where the one before it ends. */
const ARCS = [
  [HUES.red, 0],
  [HUES.green, -82],
  ['#F6B408', -164],
  [HUES.blue, -246],
] as const;

export function TrashEmpty({ onBack }: { onBack: () => void }) {
  const styles = useStyles();
  const { dash, onAccent } = useCalPalette();
  const ring = { cx: 74, cy: 74, fill: 'none' };
  return (
    <View style={styles.column}>
      <View style={styles.emblem}>
        <Svg width={148} height={148} viewBox="0 0 148 148" aria-hidden>
          <Circle {...ring} r={66} stroke={dash} strokeWidth={2} strokeDasharray="3 6" />
          {ARCS.map(([color, offset]) => (
            <Circle
              key={color}
              {...ring}
              r={52}
              stroke={color}
              strokeWidth={8}
              strokeLinecap="round"
              strokeDasharray="70 260"
              strokeDashoffset={offset}
            />
          ))}
        </Svg>
        <View style={styles.disc}>
          <Icon icon={Trash2} color={onAccent} size={26} />
        </View>
      </View>
      <Heading text="Trash is empty" style={styles.title} />
      <Text style={styles.text}>
        Nothing has been deleted. Files you move to Trash wait here until you restore them or delete them forever.
      </Text>
      <QuietButton title="Back to My Drive" onPress={onBack} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  column: { alignItems: 'center', gap: spacing.md, padding: spacing.lg },
  emblem: { alignItems: 'center', justifyContent: 'center' },
  disc: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    width: 64,
    height: 64,
    borderRadius: 32,
    backgroundColor: c.accent,
  },
  title: { ...typography.display, textAlign: 'center', color: c.text },
  text: { maxWidth: 320, ...typography.text, lineHeight: 22, textAlign: 'center', color: c.text2 },
}));
