/*
 * Shows one figure in a panel, between its title and a note.
 */
import { Text } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';

type Props = { title: string; value: string | number; note: string; color?: string };

export function Stat({ title, value, note, color }: Props) {
  const styles = useStyles();
  // The given colour stands last in the style list and so wins over the theme's; without one, the
  // theme's text colour remains.
  return (
    <Panel>
      <Kicker text={title} />
      <Text style={[styles.value, color && { color }]}>{value}</Text>
      <Text style={styles.note}>{note}</Text>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  value: { fontSize: 36, fontWeight: '700', letterSpacing: -0.6, color: c.text },
  note: { ...typography.detail, color: c.text2 },
}));
