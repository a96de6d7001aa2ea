/*
 * Draws one tappable line with the title of the store's current section and the title of the
 * contact, and goes back in the navigation when pressed.
 */
import { useNavigation } from '@react-navigation/native';
import { Text } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { useContactsStore } from '../contacts.store';
import { SECTIONS } from '../sections';

/** Where the contact was found, and the way back there. */
export function Breadcrumb({ title }: { title: string }) {
  const styles = useStyles();
  const { goBack } = useNavigation();
  // Picks just the title, a string, so other changes in the store do not render this line again.
  const section = useContactsStore((s) => SECTIONS[s.section].title);
  return (
    <Tappable label="Back" onPress={goBack} style={styles.line}>
      <Text numberOfLines={1} style={styles.section}>
        {section} / <Text style={styles.title}>{title}</Text>
      </Text>
    </Tappable>
  );
}

/**
 * The line is 44 high to be easy to hit; the negative margin takes some of that height back from
 * the gap below it.
 */
const useStyles = paletteStyles((c) => ({
  line: { justifyContent: 'center', minHeight: 44, marginBottom: -spacing.sm },
  section: { ...typography.detail, color: c.muted },
  title: { fontWeight: '700', color: c.text },
}));
