import type { ComponentProps } from 'react';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

import { Toggle } from './Toggle';

export type SwitchRowProps = Omit<ComponentProps<typeof Toggle>, 'label'> & {
  title: string;
  /** The name for screen readers, where the title tells the state and not what is switched. */
  label?: string;
  hint?: string;
};

/** A switch beside what it is for. */
export function SwitchRow({ title, label = title, hint, ...toggle }: SwitchRowProps) {
  const styles = useStyles();
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        {/* The switch says the same, right after the title. */}
        <Text aria-hidden={label === title && !hint} style={styles.title}>
          {title}
        </Text>
        {hint && <Text style={styles.hint}>{hint}</Text>}
      </View>
      <Toggle label={label} {...toggle} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 44 },
  texts: { flex: 1, gap: 2 },
  title: { ...typography.name, color: c.text },
  hint: { ...typography.detail, lineHeight: 20, color: c.text2 },
}));
