import Folder from 'lucide-react-native/icons/folder';
import { StyleSheet, View } from 'react-native';

import { formatBytes } from '@/shared/basics/bytes';
import type { DriveNode } from '@/shared/drive';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { useToday } from '@/ui/loading/useToday';
import { StarButton } from '@/ui/StarButton';

import { ExtBadge } from '../ExtBadge';
import { extBadge, isFolder, ownerName, shortWhen } from '../format';
import { TrashActions } from '../TrashActions';
import { NodeTexts } from './NodeTexts';
import { OpenTarget } from './OpenTarget';

type Props = {
  node: DriveNode;
  tone: string;
  selected: boolean;
  userId?: string;
  /** Whether this row begins the frame that all share, or ends it. */
  first: boolean;
  last: boolean;
  onOpen: () => void;
  onStar: () => void;
  trash?: { onRestore: () => void; onDelete: () => void };
};

export function NodeRow({ node, tone, selected, userId, first, last, onOpen, onStar, trash }: Props) {
  const styles = useStyles();
  const size = isFolder(node) ? '—' : formatBytes(node.size);
  const today = useToday();
  const facts = `${ownerName(node, userId)} · ${shortWhen(node.updatedAt, today)} · ${size}`;
  return (
    <View style={[styles.row, first && styles.first, last ? styles.last : styles.rule, selected && styles.selected]}>
      <View style={styles.line}>
        <OpenTarget node={node} facts={facts} onOpen={onOpen} style={styles.target}>
          {isFolder(node) ? (
            <View style={styles.folder}>
              <Icon icon={Folder} color={tone} size={18} />
            </View>
          ) : (
            <ExtBadge ext={extBadge(node)} small />
          )}
          <NodeTexts name={node.name} facts={facts} />
        </OpenTarget>
        {!trash && <StarButton starred={node.starred} of={node.name} onPress={onStar} />}
      </View>
      {trash && <TrashActions node={node} {...trash} />}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  row: {
    gap: spacing.sm,
    paddingVertical: spacing.sm,
    paddingHorizontal: spacing.md,
    borderColor: c.line2,
    borderLeftWidth: 1,
    borderRightWidth: 1,
    backgroundColor: c.panel,
  },
  first: { borderTopWidth: 1, borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  last: { borderBottomWidth: 1, borderBottomLeftRadius: 16, borderBottomRightRadius: 16 },
  rule: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: c.line },
  selected: { backgroundColor: c.sel },
  line: { flexDirection: 'row', alignItems: 'center' },
  target: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 44 },
  folder: { alignItems: 'center', width: 36 },
}));
