import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { Text, View } from 'react-native';

import { keysGoTo } from '@/platform/keys/keysGoOn';
import type { DriveCrumb } from '@/shared/drive';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

type Props = {
  crumbs: DriveCrumb[];
  /** Opens a folder of the way. Without an id it is the top of My Drive. */
  onCrumb: (id: string | null, name: string) => void;
  /** Whether the person has just come to the folder. The focus then goes on at its name, beside what it holds. */
  isNew: boolean;
};

/** The way from My Drive down to the open folder. */
export function Crumbs({ crumbs, onCrumb, isNew }: Props) {
  const styles = useStyles();
  const { muted } = useCalPalette();
  const way = [{ id: null, name: 'My Drive' }, ...crumbs];
  return (
    <View style={styles.way}>
      {way.map(({ id, name }, index) => (
        <View key={id} style={styles.step}>
          {id && <Icon icon={ChevronRight} color={muted} size={14} />}
          <Tappable
            ref={isNew && index === way.length - 1 ? keysGoTo : undefined}
            label={name}
            aria-current={index === way.length - 1 || undefined}
            hitSlop={{ top: 6, bottom: 6 }}
            onPress={() => onCrumb(id, name)}
            style={styles.crumb}
          >
            <Text numberOfLines={1} style={[styles.name, index === way.length - 1 && styles.here]}>
              {name}
            </Text>
          </Tappable>
        </View>
      ))}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  way: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.xs },
  step: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  crumb: { justifyContent: 'center', maxWidth: 180, minHeight: 32 },
  name: { ...typography.detail, fontWeight: '600', color: c.muted },
  here: { fontWeight: '700', color: c.text },
}));
