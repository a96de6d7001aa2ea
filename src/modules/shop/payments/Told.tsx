/*
 * Shows a title, a text that can be selected, and an optional note below it. KeysCard uses it for
 * the webhook's address and for its secret.
 */
import { Text, View } from 'react-native';

import { MONOSPACE } from '@/theme/monospace';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { SaidLine } from '@/ui/SaidLine';

type Props = { title: string; text: string; isCode?: boolean; note?: string | null };

/** A value to take over to the provider, which can be marked and copied. */
export function Told({ title, text, isCode, note = null }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.told}>
      <Text style={styles.title}>{title}</Text>
      <Text selectable style={[styles.text, isCode && styles.code]}>
        {text}
      </Text>
      <SaidLine text={note} />
    </View>
  );
}

/**
 * The code style follows text in the array, so its colour wins, while size and line height stay
 * those of text.
 */
const useStyles = paletteStyles((c) => ({
  told: { gap: spacing.xs },
  title: { ...typography.detail, fontWeight: '700', color: c.text },
  text: { ...typography.note, lineHeight: 19, color: c.text2 },
  code: { fontFamily: MONOSPACE, color: c.text },
}));
