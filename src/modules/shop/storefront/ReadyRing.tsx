import { StyleSheet, Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';

import { ColourRing } from '../ColourRing';

/** How many of the publish checks have passed. */
export function ReadyRing({ ready, total }: { ready: number; total: number }) {
  const styles = useStyles();
  return (
    <View style={styles.ring}>
      <ColourRing size={96} filled={ready / total} />
      <View style={styles.middle}>
        <Text style={styles.count}>
          {ready}/{total}
        </Text>
        <Text style={styles.word}>ready</Text>
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  ring: { width: 96, height: 96 },
  middle: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  count: { ...typography.title, fontSize: 22, color: c.text },
  word: { ...typography.caption, fontSize: 11, color: c.muted },
}));
