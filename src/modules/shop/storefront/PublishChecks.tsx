import Check from 'lucide-react-native/icons/check';
import { Text, View } from 'react-native';

import type { ShopStore } from '@/shared/shop';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { Panel } from '@/ui/Panel';
import { Pill } from '@/ui/Pill';
import { Tappable } from '@/ui/Tappable';

import { readyCount } from '../format';
import { CardTitle } from '../kit';
import { CHECKS, type Remedy } from './checks';

type Props = { store: ShopStore; onMend: (remedy: Remedy) => void };

/** What the store still needs before it opens, and the way there. */
export function PublishChecks({ store, onMend }: Props) {
  const styles = useStyles();
  const { link } = useCalPalette();
  const { tones } = useCalPalette();
  const remaining = CHECKS.length - readyCount(store.checks);
  return (
    <Panel>
      <CardTitle
        text="Publish checks"
        right={
          remaining === 0 ? (
            <Pill text="Ready" background={tones.good.bg} color={tones.good.fg} />
          ) : (
            <Pill text={`${remaining} to go`} background={tones.bad.bg} color={tones.bad.fg} />
          )
        }
      />
      {CHECKS.map(({ name, text, remedy }) => {
        const passed = store.checks[name];
        const mark = passed ? { backgroundColor: tones.good.bg } : { ...styles.open, borderColor: tones.bad.fg };
        return (
          <View key={name} style={styles.row}>
            <View role="img" aria-label={passed ? 'Passed' : 'Missing'} style={[styles.mark, mark]}>
              {passed && <Icon icon={Check} color={tones.good.fg} size={15} />}
            </View>
            <Text style={styles.text}>{text(store)}</Text>
            {!passed && remedy && (
              <Tappable label={remedy} hitSlop={10} onPress={() => onMend(remedy)}>
                <Text style={[styles.remedy, { color: link }]}>{remedy}</Text>
              </Tappable>
            )}
          </View>
        );
      })}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingTop: spacing.md,
    borderTopWidth: 1,
    borderTopColor: c.line,
  },
  mark: { alignItems: 'center', justifyContent: 'center', width: 26, height: 26, borderRadius: 13 },
  open: { borderWidth: 2, borderStyle: 'dashed' },
  text: { ...typography.detail, flex: 1, lineHeight: 20, color: c.text },
  remedy: { ...typography.label },
}));
