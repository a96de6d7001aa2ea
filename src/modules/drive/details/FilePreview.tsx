import Folder from 'lucide-react-native/icons/folder';
import { Text, View } from 'react-native';

import type { DriveNode } from '@/shared/drive';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';

import { ExtBadge } from '../ExtBadge';
import { extBadge, isFolder } from '../format';

export function FilePreview({ node }: { node: DriveNode }) {
  const styles = useStyles();
  return (
    <View style={styles.frame}>
      {isFolder(node) ? (
        <Icon icon={Folder} color={GOLD} size={28} />
      ) : (
        <>
          <ExtBadge ext={extBadge(node)} />
          <Text style={styles.hint}>[File preview]</Text>
        </>
      )}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  frame: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    minHeight: 140,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  hint: { ...typography.note, color: c.muted },
}));
