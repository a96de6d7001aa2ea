import { View } from 'react-native';

import { formatBytes } from '@/shared/basics/bytes';
import type { DriveNode } from '@/shared/drive';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { useToday } from '@/ui/loading/useToday';

import { ExtBadge } from '../ExtBadge';
import { extBadge, shortWhen } from '../format';
import { TrashActions } from '../TrashActions';
import { NodeCard } from './NodeCard';
import { NodeTexts } from './NodeTexts';
import { OpenTarget } from './OpenTarget';

type Props = {
  node: DriveNode;
  selected: boolean;
  place?: string;
  onOpen: () => void;
  /** What can be done in the trash: bring the file back, or delete it. */
  trash?: { onRestore: () => void; onDelete: () => void };
};

export function PreviewCard({ node, selected, place, onOpen, trash }: Props) {
  const styles = useStyles();
  const today = useToday();
  const facts = `${place ?? shortWhen(node.updatedAt, today)} · ${formatBytes(node.size)}`;
  return (
    <NodeCard selected={selected}>
      <OpenTarget node={node} facts={facts} onOpen={onOpen} style={styles.target}>
        <View style={styles.stage}>
          <ExtBadge ext={extBadge(node)} />
        </View>
        <NodeTexts name={node.name} facts={facts} />
      </OpenTarget>
      {trash && <TrashActions node={node} {...trash} />}
    </NodeCard>
  );
}

const useStyles = paletteStyles((c) => ({
  target: { gap: spacing.md },
  stage: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 120,
    borderRadius: 10,
    backgroundColor: c.dark ? c.raised : c.bg,
  },
}));
