import Plus from 'lucide-react-native/icons/plus';
import { Text, View } from 'react-native';

import type { Objective, ObjectiveLevel } from '@/shared/goals';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Heading } from '@/ui/Heading';
import { Kicker } from '@/ui/Kicker';

import { HeroArcs } from './HeroArcs';
import { headline, LEVELS } from './levels';
import { average, trackPhrase } from './progress';

/** The goals are missing until they have loaded. */
type Props = { level: ObjectiveLevel; period: string; goals?: Objective[]; onCreate: () => void };

export function GoalsHero({ level, period, goals, onCreate }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.hero}>
      <HeroArcs />
      <Kicker text={`${LEVELS[level].page} · ${period}`} />
      <Heading text={goals ? headline(level, goals.length) : 'Could not load goals'} style={styles.title} />
      <Text style={styles.about}>
        {!goals && 'Pull to try again'}
        {goals?.length === 0 && 'Nothing in this quarter yet'}
        {goals && goals.length > 0 && (
          <>
            Average progress <Text style={styles.figure}>{average(goals)}%</Text> · {trackPhrase(goals)}
          </>
        )}
      </Text>
      <View style={styles.button}>
        <AccentButton compact icon={Plus} title="New objective" onPress={onCreate} />
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  hero: { gap: spacing.sm, paddingVertical: spacing.sm },
  title: { ...typography.display, color: c.text },
  about: { ...typography.subtitle, color: c.text2 },
  figure: { fontWeight: '700', color: c.text },
  button: { alignSelf: 'flex-start', marginTop: spacing.sm },
}));
