import Copy from 'lucide-react-native/icons/copy';
import Download from 'lucide-react-native/icons/download';
import FileText from 'lucide-react-native/icons/file-text';
import FolderInput from 'lucide-react-native/icons/folder-input';
import History from 'lucide-react-native/icons/history';
import Pencil from 'lucide-react-native/icons/pencil';
import Trash2 from 'lucide-react-native/icons/trash';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { DriveCrumb, DriveNode, DriveView } from '@/shared/drive';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Kicker } from '@/ui/Kicker';
import { QuietButton } from '@/ui/QuietButton';

import { editorKind, editorLabel } from './editors';
import { FilePills } from './FilePills';
import { FilePreview } from './FilePreview';
import { driveKindLabel, formatBytesLong, isFolder, locationOf, longWhen, ownerName } from './format';
import { PublicLinkBox } from './PublicLinkBox';
import { TrashActions } from './TrashActions';

type Props = {
  node: DriveNode;
  view: DriveView;
  crumbs: DriveCrumb[];
  userId?: string;
  onStar: () => void;
  onOpen: () => void;
  onDownload: () => void;
  onCopy: () => void;
  onRename: () => void;
  onMove: () => void;
  onTrash: () => void;
  onVersions: () => void;
  onRestore: () => void;
  onDelete: () => void;
  onChanged: () => void;
};

/** Lies over the listing: what a file is, and all that can be done with it. */
export function FileDetails({ node, view, crumbs, userId, ...on }: Props) {
  const styles = useStyles();
  const { bottom } = useSafeAreaInsets();
  const trash = view === 'trash';
  const editor = editorKind(node);
  const facts = [
    ['Type', driveKindLabel(node)],
    ['Size', isFolder(node) ? '—' : formatBytesLong(node.size)],
    ['Owner', ownerName(node, userId)],
    ['Modified', longWhen(node.updatedAt)],
    ['Location', locationOf(node, view, crumbs)],
  ] as const;

  return (
    <ScrollView style={styles.panel} contentContainerStyle={[styles.page, { paddingBottom: bottom + 28 }]}>
      <Kicker text="File details" />
      <FilePreview node={node} />
      <Text role="heading" style={styles.name}>
        {node.name}
      </Text>
      <FilePills node={node} onStar={trash ? undefined : on.onStar} />
      {trash ? (
        <TrashActions node={node} onRestore={on.onRestore} onDelete={on.onDelete} />
      ) : (
        <>
          {editor && <AccentButton title={editorLabel(editor)} icon={FileText} onPress={on.onOpen} />}
          <View style={styles.chips}>
            <QuietButton title="Download" icon={Download} onPress={on.onDownload} />
            <QuietButton title="Copy" icon={Copy} onPress={on.onCopy} />
            <QuietButton title="Rename" icon={Pencil} onPress={on.onRename} />
            <QuietButton title="Move" icon={FolderInput} onPress={on.onMove} />
            <QuietButton title="Trash" icon={Trash2} danger onPress={on.onTrash} />
            <QuietButton title="Versions" icon={History} onPress={on.onVersions} />
          </View>
        </>
      )}
      <View>
        {facts.map(([label, value]) => (
          <View key={label} style={styles.fact}>
            <Text style={styles.label}>{label}</Text>
            <Text selectable style={styles.value}>
              {value}
            </Text>
          </View>
        ))}
      </View>
      {!trash && <PublicLinkBox key={node.id} node={node} onChanged={on.onChanged} />}
    </ScrollView>
  );
}

const useStyles = paletteStyles((c) => ({
  panel: { ...StyleSheet.absoluteFill, backgroundColor: c.bg },
  page: { gap: spacing.lg, padding: spacing.lg },
  name: { fontSize: 28, lineHeight: 34, fontWeight: '700', letterSpacing: -0.4, color: c.text },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  fact: {
    flexDirection: 'row',
    gap: spacing.md,
    paddingVertical: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: c.line,
  },
  label: { width: 92, fontSize: 15, color: c.muted },
  value: { flex: 1, fontSize: 15, lineHeight: 20, color: c.text },
}));
