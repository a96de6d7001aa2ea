import Sparkles from 'lucide-react-native/icons/sparkles';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';

import type { RuleDraft } from './ruleDraft';
import { thenPhrase, whenPhrase } from './sentences';

/** What the rule says so far. */
export function Sentence({ draft: { trigger, conditions, actions } }: { draft: RuleDraft }) {
  const styles = useStyles();
  return (
    <View style={styles.card}>
      <Icon icon={Sparkles} color={GOLD} size={18} />
      <Text style={styles.text}>
        When <Text style={styles.part}>{whenPhrase(trigger)}</Text>,
        {conditions && (
          <>
            {' '}
            <Text style={styles.part}>if it matches your conditions</Text>,
          </>
        )}{' '}
        then <Text style={styles.part}>{thenPhrase(actions)}</Text>.
      </Text>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  card: { flexDirection: 'row', gap: spacing.sm, padding: spacing.md, borderRadius: 12, backgroundColor: c.sel },
  text: { ...typography.subtitle, flex: 1, color: c.text },
  part: { fontWeight: '700' },
}));
