import Upload from 'lucide-react-native/icons/upload';
import { Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

type Props = {
  /** The name of the open folder. There is none at the top of My Drive. */
  label?: string;
  /** Whether the person has the editors. */
  hasDocs: boolean;
  onPress: () => void;
};

const EDITED = 'Text, document, spreadsheet and slide files open in Docs, Sheets and Slides. ';

/** Ends a listing with one more way to upload. */
export function DropZone({ label, hasDocs, onPress }: Props) {
  const styles = useStyles();
  const { accent } = useCalPalette();
  return (
    <Tappable label="Upload files" onPress={onPress} style={({ pressed }) => [styles.zone, pressed && styles.pressed]}>
      <Icon icon={Upload} color={accent} />
      {label ? (
        <Text style={styles.text}>
          Drop files here to add them to <Text style={styles.label}>{label}</Text>
        </Text>
      ) : (
        <Text style={styles.text}>
          Drop files anywhere to upload. {hasDocs && EDITED}Files are scanned for viruses before they reach storage.
        </Text>
      )}
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  zone: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: c.dash,
  },
  pressed: { backgroundColor: c.sel },
  text: { flex: 1, ...typography.detail, lineHeight: 20, color: c.text2 },
  label: { fontWeight: '700', color: c.text },
}));
