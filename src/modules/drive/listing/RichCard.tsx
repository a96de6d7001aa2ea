import Download from 'lucide-react-native/icons/download';
import List from 'lucide-react-native/icons/list';
import Share2 from 'lucide-react-native/icons/share-2';
import { StyleSheet, View } from 'react-native';

import { formatBytes } from '@/shared/basics/bytes';
import type { DriveNode } from '@/shared/drive';
import { spacing } from '@/theme/tokens';
import { IconButton } from '@/ui/IconButton';
import { useAction } from '@/ui/loading/useAction';
import { useToday } from '@/ui/loading/useToday';
import { StarButton } from '@/ui/StarButton';

import { ExtBadge } from '../ExtBadge';
import { extBadge, mayChange, ownerName, shortWhen } from '../format';
import { NodeCard } from './NodeCard';
import { NodeTexts } from './NodeTexts';
import { OpenTarget } from './OpenTarget';

type Props = {
  node: DriveNode;
  selected: boolean;
  userId?: string;
  onOpen: () => void;
  onStar: () => void;
  onShare: () => void;
  onDownload: () => Promise<void>;
};

/** A file in a folder, with what people do most. */
export function RichCard({ node, selected, userId, onOpen, onStar, onShare, onDownload }: Props) {
  const download = useAction(onDownload, '');
  const today = useToday();
  const facts = `${ownerName(node, userId)} · ${shortWhen(node.updatedAt, today)} · ${formatBytes(node.size)}`;
  return (
    <NodeCard selected={selected}>
      <View style={styles.row}>
        <OpenTarget node={node} facts={facts} onOpen={onOpen} style={styles.target}>
          <ExtBadge ext={extBadge(node)} />
          <NodeTexts name={node.name} facts={facts} />
        </OpenTarget>
        <StarButton starred={node.starred} of={node.name} onPress={onStar} />
      </View>
      <View style={styles.row}>
        {mayChange(node) && <IconButton icon={Share2} label="Share" of={node.name} onPress={onShare} />}
        <IconButton
          icon={Download}
          label="Download"
          of={node.name}
          disabled={download.running}
          onPress={download.run}
        />
        <IconButton icon={List} label="File details" of={node.name} onPress={onOpen} />
      </View>
    </NodeCard>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  target: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
});
