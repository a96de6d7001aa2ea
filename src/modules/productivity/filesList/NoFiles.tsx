import Plus from 'lucide-react-native/icons/plus';
import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Icon } from '@/ui/Icon';

import { APPS, type App } from './apps';

type Props = { app: App; isSearched: boolean; onCreate?: () => void };

/** What a section shows that has no files, or none that somebody has searched for. */
export function NoFiles({ app, isSearched, onCreate }: Props) {
  const styles = useStyles();
  const { muted } = useCalPalette();
  const { icon, noun } = APPS[app];
  return (
    <View style={styles.box}>
      <Icon icon={icon} color={muted} size={40} />
      <Text style={styles.text}>{isSearched ? `No ${noun}s match that search.` : `No ${noun}s yet.`}</Text>
      {onCreate && !isSearched && <AccentButton compact icon={Plus} title={`New ${noun}`} onPress={onCreate} />}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  box: { alignItems: 'center', gap: spacing.md, paddingVertical: 64, paddingHorizontal: spacing.lg },
  text: { ...typography.subtitle, color: c.text2 },
}));
