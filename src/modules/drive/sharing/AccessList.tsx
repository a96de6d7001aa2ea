import CircleMinus from 'lucide-react-native/icons/circle-minus';
import { ActivityIndicator, Text, View } from 'react-native';

import { capitalized } from '@/shared/basics/capitals';
import type { DriveShare } from '@/shared/drive';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { IconButton } from '@/ui/IconButton';
import { useRowLeft } from '@/ui/lists/useRowLeft';
import { useAction } from '@/ui/loading/useAction';

import { ShareSection } from './ShareSection';

type Props = {
  shares: DriveShare[];
  loading: boolean;
  error: string | null;
  onRemove: (principal: string) => Promise<void>;
};

export function AccessList({ shares, loading, error, onRemove }: Props) {
  const styles = useStyles();
  const { accent } = useCalPalette();
  const hasMoved = useRowLeft(shares.length);
  return (
    <ShareSection title="Current access">
      {loading && <ActivityIndicator color={accent} />}
      {!loading && !error && shares.length === 0 && <Text style={styles.none}>Not shared with anyone yet.</Text>}
      {shares.map((share) => (
        <Access key={share.principal} {...share} disabled={hasMoved} onRemove={() => onRemove(share.principal)} />
      ))}
      <ErrorLine text={error} />
    </ShareSection>
  );
}

type AccessProps = DriveShare & { disabled: boolean; onRemove: () => Promise<void> };

function Access({ label, role, disabled, onRemove }: AccessProps) {
  const styles = useStyles();
  const { danger } = useCalPalette();
  const remove = useAction(onRemove, 'Could not remove access.');
  return (
    <>
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.label}>
            {label}
          </Text>
          <Text style={styles.role}>{capitalized(role)}</Text>
        </View>
        <IconButton
          icon={CircleMinus}
          label={`Remove ${label}`}
          color={danger}
          disabled={disabled}
          onPress={remove.run}
        />
      </View>
      <ErrorLine text={remove.error} />
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  none: { ...typography.detail, color: c.muted },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: 48 },
  texts: { flex: 1, gap: 2 },
  label: { ...typography.text, fontWeight: '600', color: c.text },
  role: { ...typography.note, color: c.muted },
}));
