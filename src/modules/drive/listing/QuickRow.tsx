import ShieldCheck from 'lucide-react-native/icons/shield-check';
import { StyleSheet, Text, View } from 'react-native';

import { formatBytes } from '@/shared/basics/bytes';
import type { DriveNode } from '@/shared/drive';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { useToday } from '@/ui/loading/useToday';

import { ExtBadge } from '../ExtBadge';
import { extBadge, shortWhen } from '../format';
import { NodeCard } from './NodeCard';
import { NodeTexts } from './NodeTexts';
import { OpenTarget } from './OpenTarget';

type Props = {
  node: DriveNode;
  /** The folder that the file lies in, where that is in sight. */
  place?: string;
  selected: boolean;
  onOpen: () => void;
};

export function QuickRow({ node, place, selected, onOpen }: Props) {
  const green = useCalPalette().tones.good.fg;
  const today = useToday();
  const facts = `${place ? `In ${place} · edited` : 'Edited'} ${shortWhen(node.updatedAt, today)} · ${formatBytes(node.size)}`;
  return (
    <NodeCard selected={selected}>
      <OpenTarget node={node} facts={facts} onOpen={onOpen} style={styles.row}>
        <ExtBadge ext={extBadge(node)} />
        <View style={styles.texts}>
          <NodeTexts name={node.name} facts={facts} lines={2} />
          <View style={styles.scanned}>
            <Icon icon={ShieldCheck} color={green} size={14} />
            <Text style={{ ...typography.note, fontWeight: '700', color: green }}>Scanned</Text>
          </View>
        </View>
      </OpenTarget>
    </NodeCard>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  scanned: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
});
