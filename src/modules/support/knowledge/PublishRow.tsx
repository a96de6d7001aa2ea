/*
 * Shows whether an article is public, next to a switch for it. The switch reports the wanted value
 * through onChange and the row keeps no state, so the text changes once the owner passes the new
 * value back.
 */
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Toggle } from '@/ui/Toggle';

type Props = { published: boolean; onChange: (published: boolean) => void };

export function PublishRow({ published, onChange }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text style={styles.state}>{published ? 'On the public site' : 'Draft. Not on the public site.'}</Text>
        <Text style={styles.hint}>Changes when you save.</Text>
      </View>
      <Toggle label="On the public site" value={published} onChange={onChange} />
    </View>
  );
}

/**
 * flex: 1 gives the texts the room that the switch leaves, so a long line wraps and does not push
 * the switch out.
 */
const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  state: { ...typography.name, color: c.text },
  hint: { ...typography.note, color: c.muted },
}));
