import LayoutTemplate from 'lucide-react-native/icons/layout-template';
import Plus from 'lucide-react-native/icons/plus';
import { Text, View } from 'react-native';

import type { FileTemplate } from '@/shared/suiteFiles';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

import { templateTone } from './labels';

type Props = { template: FileTemplate; disabled: boolean; onPress: () => void };

/** Begins a new document with what the template holds. */
export function TemplateTile({ template: { title, description, category }, disabled, onPress }: Props) {
  const styles = useStyles();
  const tone = templateTone(title);
  return (
    <Tappable
      label={title}
      description={[description, category]}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
    >
      <View style={[styles.icon, { backgroundColor: `${tone}22` }]}>
        <Icon icon={/blank/i.test(title) ? Plus : LayoutTemplate} color={tone} />
      </View>
      <View style={styles.texts}>
        <Text style={styles.title}>{title}</Text>
        {description && <Text style={styles.description}>{description}</Text>}
        {category !== '' && <Text style={styles.category}>{category}</Text>}
      </View>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  tile: {
    flexDirection: 'row',
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  pressed: { backgroundColor: c.sel },
  icon: { alignItems: 'center', justifyContent: 'center', width: 38, height: 38, borderRadius: 10 },
  texts: { flex: 1, gap: 2 },
  title: { ...typography.name, fontWeight: '700', color: c.text },
  description: { ...typography.detail, lineHeight: 20, color: c.text2 },
  category: { ...typography.caption, color: c.muted },
}));
