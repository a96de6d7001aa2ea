import { ActivityIndicator, ScrollView, Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { TextLink } from '@/ui/TextLink';

import { MemberChip } from './MemberChip';
import { usePeople } from './usePeople';

/** The people of the book, some of them picked. */
export function MemberPicker({ picked, onToggle }: { picked: string[]; onToggle: (id: string) => void }) {
  const styles = useStyles();
  const { data: people, error, reload } = usePeople();
  if (!people && error)
    return (
      <View style={styles.failure}>
        <ErrorLine text={error} />
        <TextLink title="Try again" onPress={reload} />
      </View>
    );
  if (!people) return <ActivityIndicator color={GOLD} style={{ height: HEIGHT }} />;
  if (people.length === 0) return <Text style={styles.none}>No people to add yet.</Text>;
  return (
    <ScrollView
      nestedScrollEnabled
      keyboardShouldPersistTaps="handled"
      style={styles.box}
      contentContainerStyle={styles.people}
    >
      {people.map((person) => (
        <MemberChip
          key={person.id}
          contact={person}
          checked={picked.includes(person.id)}
          onPress={() => onToggle(person.id)}
        />
      ))}
    </ScrollView>
  );
}

/** A long book must not push what stands below out of sight. The last row shows in part, so that people scroll. */
const HEIGHT = 338;

const useStyles = paletteStyles((c) => ({
  box: { maxHeight: HEIGHT, borderBottomWidth: 1, borderBottomColor: c.line },
  people: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, paddingBottom: spacing.md },
  none: { ...typography.detail, color: c.text2 },
  failure: { gap: spacing.sm },
}));
