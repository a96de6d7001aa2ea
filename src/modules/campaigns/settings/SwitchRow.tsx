import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Toggle } from '@/ui/Toggle';

type Props = { label: string; hint: string; value: boolean; disabled: boolean; onChange: (on: boolean) => void };

export function SwitchRow({ label, hint, ...toggle }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text style={styles.label}>{label}</Text>
        <Text style={styles.hint}>{hint}</Text>
      </View>
      <Toggle label={label} {...toggle} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  label: { ...typography.text, fontWeight: '700', color: c.text },
  hint: { ...typography.caption, lineHeight: 17, color: c.text2 },
}));
