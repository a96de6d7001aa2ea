import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

import { Tappable, type TappableProps } from './Tappable';

type Props = Omit<TappableProps, 'style' | 'children' | 'label'> & {
  /** An icon, a ring or a picture. */
  mark: ReactNode;
  title: string;
  detail: string;
  isChosen?: boolean;
  end?: ReactNode;
};

/** A mark, a title and a line about it: one way on, or one thing to choose. */
export function MarkCard({ mark, title, detail, isChosen, end, ...tappable }: Props) {
  const styles = useStyles();
  return (
    <Tappable
      label={title}
      description={[detail]}
      aria-selected={isChosen}
      style={({ pressed }) => [styles.card, isChosen && styles.chosen, pressed && styles.pressed]}
      {...tappable}
    >
      {mark}
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.detail}>{detail}</Text>
      </View>
      {end}
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.card,
  },
  chosen: { borderColor: c.accent, backgroundColor: c.sel },
  pressed: { backgroundColor: c.sel },
  texts: { flex: 1 },
  title: { ...typography.name, fontWeight: '700', color: c.text },
  detail: { ...typography.note, color: c.text2 },
}));
