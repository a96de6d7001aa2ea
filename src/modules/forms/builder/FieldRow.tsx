import { Text } from 'react-native';

import { FIELD_LABEL, type FormAction, type FormField } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { mappingFor } from '../draft';
import { Muted } from '../kit';

type Props = { field: FormField; actions: FormAction[]; isOpen: boolean; onPress: () => void };

/** A question with what its answer becomes. */
export function FieldRow({ field: { id, label, type, required }, actions, isOpen, onPress }: Props) {
  const styles = useStyles();
  const name = label + (required ? ' *' : '');
  const about = [FIELD_LABEL[type], mappingFor(actions, id)].filter(Boolean).join(' · ');
  return (
    <Tappable
      label={name}
      description={[about]}
      aria-expanded={isOpen}
      onPress={onPress}
      style={[styles.row, isOpen && styles.open]}
    >
      <Text style={styles.name}>{name}</Text>
      <Muted text={about} />
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { gap: 2, padding: spacing.md, borderRadius: 12, borderWidth: 1, borderColor: c.line2 },
  open: { borderColor: c.accent },
  name: { ...typography.name, color: c.text },
}));
