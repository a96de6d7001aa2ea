import { StyleSheet } from 'react-native';

import { spacing } from '@/theme/tokens';

/** The head of a page: what it is, then what can be done there. */
export const headStyles = StyleSheet.create({
  head: { gap: spacing.md },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
