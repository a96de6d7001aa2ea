import Plus from 'lucide-react-native/icons/plus';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import { ScrollView, Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { DashedBox } from '@/ui/DashedBox';
import { Kicker } from '@/ui/Kicker';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Pill } from '@/ui/Pill';

import { SECTIONS } from './sections';
import { WHEN_BLUE } from './vocabulary';

const WORDS = ['[Rule name]', '[Item key]', '[Action]', '[Time]'];

const THERE_IS_NONE = 'There are no rules in this organisation, so nothing has run. ';
const NONE_HAS_FIRED = 'No rule has fired yet. ';

/** An empty log, which shows what will stand there. */
export function NoRuns({ onCreate }: { onCreate: () => void }) {
  const styles = useStyles();
  const { key, list } = SECTIONS.flows;
  const rules = useLoaded(key, list, 'Could not load rules.').data;
  return (
    <View style={styles.page}>
      <DashedBox
        icon={RotateCw}
        iconColor={WHEN_BLUE}
        title="No runs yet"
        body={`${rules ? (rules.length > 0 ? NONE_HAS_FIRED : THERE_IS_NONE) : ''}Once a rule fires, each run shows the rule, the item, what it did and whether it worked.`}
      >
        <AccentButton compact icon={Plus} title="Create a rule" onPress={onCreate} />
      </DashedBox>
      <View accessibilityLabel="Sample run table" style={styles.sample}>
        <Kicker text="What a run will look like" />
        <ScrollView horizontal contentContainerStyle={styles.table}>
          <View style={styles.row}>
            {['Result', 'Rule', 'Item', 'Action', 'When'].map((head) => (
              <Text key={head} style={[styles.cell, styles.head]}>
                {head}
              </Text>
            ))}
          </View>
          {(['Success', 'Failed'] as const).map((result) => (
            <View key={result} style={styles.row}>
              <View style={styles.cell}>
                <View style={styles.pill}>
                  <Pill text={result} tone={result === 'Success' ? 'good' : 'bad'} />
                </View>
              </View>
              {WORDS.map((word) => (
                <Text key={word} style={styles.cell}>
                  {word}
                </Text>
              ))}
            </View>
          ))}
        </ScrollView>
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  page: { gap: spacing.lg, paddingHorizontal: spacing.lg },
  sample: { gap: spacing.sm, opacity: 0.55 },
  table: { flexDirection: 'column', minWidth: 560, flexGrow: 1 },
  row: { flexDirection: 'row', alignItems: 'center', borderBottomWidth: 1, borderBottomColor: c.line },
  cell: { ...typography.note, flex: 1, paddingVertical: spacing.md, color: c.text },
  head: { fontWeight: '700', color: c.text2 },
  pill: { flexDirection: 'row' },
}));
