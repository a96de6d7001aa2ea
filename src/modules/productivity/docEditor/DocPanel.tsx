import X from 'lucide-react-native/icons/x';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import type { TypedText } from '@/ui/forms/useTypedText';
import { Heading } from '@/ui/Heading';
import { IconButton } from '@/ui/IconButton';
import { ScrollArea } from '@/ui/page/ScrollArea';
import { useSystemBack } from '@/ui/ways/useSystemBack';

import { DocComments } from './DocComments';
import { DocVersions } from './DocVersions';
import { DriveNote } from './DriveNote';
import type { DocFile } from './useDocFile';

export type Tab = 'comments' | 'versions';

type Props = {
  tab: Tab;
  doc: DocFile;
  /** The comment that is written and not posted yet. It stays when the panel closes. */
  comment: TypedText;
  onClose: () => void;
};

/** The panel over the text of a document: comments or versions. */
export function DocPanel({ tab, doc, comment, onClose }: Props) {
  const styles = useStyles();
  const { bottom } = useSafeAreaInsets();
  useSystemBack(true, onClose);
  return (
    <View style={styles.panel}>
      <View style={styles.head}>
        <Heading text={tab === 'comments' ? 'Comments' : 'Versions'} style={styles.title} />
        <IconButton icon={X} label="Close" onPress={onClose} />
      </View>
      <ScrollArea
        contentContainerStyle={{ gap: spacing.md, padding: spacing.lg, paddingTop: 0, paddingBottom: bottom + 12 }}
      >
        {tab === 'comments' ? (
          <DocComments file={doc.file} typed={comment} />
        ) : (
          <DocVersions doc={doc} onRestored={onClose} />
        )}
        {doc.file.sourceDriveFileId && <DriveNote />}
      </ScrollArea>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  panel: { ...StyleSheet.absoluteFill, backgroundColor: c.bg },
  head: { flexDirection: 'row', alignItems: 'center', paddingLeft: spacing.lg, paddingRight: spacing.sm },
  title: { ...typography.name, flex: 1, fontWeight: '700', color: c.text },
}));
