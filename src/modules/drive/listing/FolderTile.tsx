import Folder from 'lucide-react-native/icons/folder';
import { StyleSheet, View } from 'react-native';

import type { DriveNode } from '@/shared/drive';
import { GOLD } from '@/theme/palettes';
import { spacing } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { useToday } from '@/ui/loading/useToday';

import { tintOf } from '../folderTones';
import { shortWhen } from '../format';
import { TrashActions } from '../TrashActions';
import { NodeCard } from './NodeCard';
import { NodeTexts } from './NodeTexts';
import { OpenTarget } from './OpenTarget';

type Props = {
  node: DriveNode;
  tone?: string;
  onOpen: () => void;
  /** What can be done in the trash: bring the folder back, or delete it. */
  trash?: { onRestore: () => void; onDelete: () => void };
};

export function FolderTile({ node, tone = GOLD, onOpen, trash }: Props) {
  const today = useToday();
  const { updatedAt, trashedAt } = node;
  const facts = trash
    ? `In trash · ${shortWhen(trashedAt ?? updatedAt, today)}`
    : `Modified ${shortWhen(updatedAt, today)}`;
  return (
    <NodeCard>
      <View style={[styles.circle, { backgroundColor: tintOf(tone) }]} />
      <OpenTarget node={node} facts={facts} onOpen={onOpen} style={styles.row}>
        <FolderBadge tone={tone} />
        <NodeTexts name={node.name} facts={facts} big />
      </OpenTarget>
      {trash && <TrashActions node={node} {...trash} />}
    </NodeCard>
  );
}

export const FolderBadge = ({ tone }: { tone: string }) => (
  <View style={[styles.badge, { backgroundColor: tintOf(tone) }]}>
    <Icon icon={Folder} color={tone} size={22} />
  </View>
);

const styles = StyleSheet.create({
  // A circle that reached beyond the card could be scrolled to, and would move the card's content.
  circle: { position: 'absolute', top: 0, right: 0, width: 58, height: 58, borderBottomLeftRadius: 46 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  badge: { alignItems: 'center', justifyContent: 'center', width: 48, height: 48, borderRadius: 14 },
});
