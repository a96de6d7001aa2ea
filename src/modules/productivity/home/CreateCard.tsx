import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { KINDS, type SuiteFileKind } from '../kinds';
import { KindMark } from '../SuiteFileRow';

type Props = { kind: SuiteFileKind; body: string; onPress: () => void };

export function CreateCard({ kind, body, onPress }: Props) {
  const styles = useStyles();
  const title = `New ${KINDS[kind].noun}`;
  return (
    <Tappable
      label={`${title}. ${body}`}
      testID={`prod-new-${kind}`}
      onPress={onPress}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <KindMark kind={kind} size={46} />
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.body}>{body}</Text>
      </View>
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
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  pressed: { backgroundColor: c.sel },
  texts: { flex: 1 },
  title: { ...typography.name, fontWeight: '700', color: c.text },
  body: { ...typography.note, color: c.text2 },
}));
