import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useFontScale } from '@/platform/useFontScale';
import type { DriveCrumb, DriveNode, DriveView } from '@/shared/drive';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Kicker } from '@/ui/Kicker';
import { useToday } from '@/ui/loading/useToday';

import { driveKindLabel, formatBytesLong, isFolder, locationOf, longWhen, ownerName } from '../format';
import { TrashActions } from '../TrashActions';
import type { NodeActions } from '../useNodeActions';
import { FileActions } from './FileActions';
import { FilePills } from './FilePills';
import { FilePreview } from './FilePreview';
import { PublicLinkBox } from './PublicLinkBox';

type Props = {
  node: DriveNode;
  view: DriveView;
  crumbs: DriveCrumb[];
  userId?: string;
  act: NodeActions;
  /** Is called when the public link was turned on or off. */
  onChanged: () => void;
};

/** The panel over the listing: what a file is, and all that can be done with it. */
export function FileDetails({ node, view, crumbs, userId, act, onChanged }: Props) {
  const today = useToday();
  const styles = useStyles();
  const fontScale = useFontScale();
  const { bottom } = useSafeAreaInsets();
  const { trashed } = node;
  const facts = [
    ['Type', driveKindLabel(node)],
    ['Size', isFolder(node) ? '—' : formatBytesLong(node.size)],
    ['Owner', ownerName(node, userId)],
    ['Modified', longWhen(node.updatedAt, today)],
    ['Location', locationOf(node, view, crumbs)],
  ] as const;

  return (
    <ScrollView style={styles.panel} contentContainerStyle={[styles.page, { paddingBottom: bottom + 28 }]}>
      <Kicker text="File details" />
      <FilePreview node={node} />
      <Heading text={node.name} style={styles.name} />
      <FilePills node={node} onStar={trashed ? undefined : () => act.star(node)} />
      {trashed ? (
        <TrashActions node={node} onRestore={() => act.restore(node)} onDelete={() => act.deleteForever(node)} />
      ) : (
        <FileActions node={node} act={act} />
      )}
      <View>
        {facts.map(([label, value]) => (
          <View key={label} style={styles.fact}>
            <Text style={[styles.label, { width: 92 * fontScale }]}>{label}</Text>
            <Text selectable style={styles.value}>
              {value}
            </Text>
          </View>
        ))}
      </View>
      {!trashed && <PublicLinkBox key={node.id} node={node} onChanged={onChanged} />}
    </ScrollView>
  );
}

const useStyles = paletteStyles((c) => ({
  panel: { ...StyleSheet.absoluteFill, backgroundColor: c.bg },
  page: { gap: spacing.lg, padding: spacing.lg },
  name: { fontSize: 28, lineHeight: 34, fontWeight: '700', letterSpacing: -0.4, color: c.text },
  fact: {
    flexDirection: 'row',
    gap: spacing.md,
    paddingVertical: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: c.line,
  },
  label: { ...typography.text, color: c.muted },
  value: { flex: 1, ...typography.text, lineHeight: 20, color: c.text },
}));
