import { Image, Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { Tappable } from '@/ui/Tappable';

type Props = { logoUrl?: string | null; busy: boolean; error: string | null; onPick: () => void; onRemove: () => void };

export function LogoField({ logoUrl, busy, error, onPick, onRemove }: Props) {
  const styles = useStyles();
  return (
    <>
      <View style={styles.row}>
        {logoUrl ? (
          <Image source={{ uri: logoUrl }} accessibilityLabel="Logo" resizeMode="contain" style={styles.logo} />
        ) : (
          <View style={[styles.logo, styles.none]}>
            <Text style={styles.hint}>No logo</Text>
          </View>
        )}
        <View style={styles.buttons}>
          <AccentButton
            variant="ghost"
            title={logoUrl ? 'Replace image' : 'Upload image'}
            loading={busy}
            onPress={onPick}
          />
          {logoUrl && (
            <Tappable label="Remove logo" disabled={busy} onPress={onRemove} style={styles.remove}>
              <Text style={styles.removeLabel}>Remove logo</Text>
            </Tappable>
          )}
        </View>
      </View>
      <Text style={styles.hint}>PNG, JPEG, GIF or WebP · max 2 MB</Text>
      <ErrorLine text={error} />
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  logo: { width: 72, height: 72, borderRadius: 12, backgroundColor: '#ffffff' },
  none: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: c.dash,
    backgroundColor: 'transparent',
  },
  hint: { ...typography.caption, color: c.muted },
  buttons: { flex: 1 },
  remove: { alignItems: 'center', justifyContent: 'center', minHeight: 44 },
  removeLabel: { ...typography.detail, fontWeight: '600', color: c.tones.bad.fg },
}));
