import { Text, View } from 'react-native';

import type { MarketingContact } from '@/shared/marketing';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { InView } from '@/ui/page/InView';
import { TextLink } from '@/ui/TextLink';

import { statusLabel } from '../format';
import { PersonActions, type PersonActionsProps } from './PersonActions';
import { PersonEdit } from './PersonEdit';

type Props = PersonActionsProps & { person: MarketingContact; isOpen: boolean; onToggle: () => void };

/** Somebody on an audience, and under it what can be changed about them. */
export function PersonCard({ isOpen, onToggle, ...actions }: Props) {
  const styles = useStyles();
  const { person } = actions;
  const firstName = person.fields?.firstName?.trim();
  return (
    <InView of={isOpen ? 'opened' : null}>
      <View style={styles.card}>
        <View style={styles.row}>
          <View style={styles.texts}>
            <Text style={styles.name}>{firstName || person.email}</Text>
            {firstName ? <Text style={styles.email}>{person.email}</Text> : null}
            <Text style={styles.status}>{statusLabel(person.status)}</Text>
          </View>
          <TextLink
            title={isOpen ? 'Close' : 'Edit'}
            label={`Edit ${person.email}`}
            aria-expanded={isOpen}
            onPress={onToggle}
          />
        </View>
        {isOpen && (
          <>
            <PersonEdit person={person} onSaved={actions.onChanged} />
            <PersonActions {...actions} />
          </>
        )}
      </View>
    </InView>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.card,
  },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  name: { ...typography.name, fontWeight: '700', color: c.text },
  email: { ...typography.note, color: c.text2 },
  status: { ...typography.note, color: c.link },
}));
