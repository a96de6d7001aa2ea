import LayoutTemplate from 'lucide-react-native/icons/layout-template';
import { Text, View } from 'react-native';

import type { FileTemplate } from '@/shared/suiteFiles';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

type Props = { template: FileTemplate; action?: string; disabled: boolean; onPress: () => void };

export function TemplateRow({ template: { title, description }, action, disabled, onPress }: Props) {
  const styles = useStyles();
  const { accent } = useCalPalette();
  return (
    <Tappable label={title} description={[description]} disabled={disabled} onPress={onPress} style={styles.row}>
      <Icon icon={LayoutTemplate} color={accent} size={28} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        {description && (
          <Text numberOfLines={2} style={styles.description}>
            {description}
          </Text>
        )}
        {action && <Text style={styles.action}>{action}</Text>}
      </View>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    marginHorizontal: spacing.lg,
    marginBottom: spacing.sm,
    padding: spacing.md,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  texts: { flex: 1, gap: 2 },
  title: { ...typography.name, color: c.text },
  description: { ...typography.detail, color: c.text2 },
  action: { ...typography.caption, color: c.muted },
}));
