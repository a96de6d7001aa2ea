import { useState } from 'react';
import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';

import { apiClient } from '@/api/client';
import type { Document } from '@/shared/docs';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { useTypedText } from '@/ui/forms/useTypedText';
import { Covered } from '@/ui/page/Covered';
import { Page } from '@/ui/page/Page';

import { useSharing } from '../useSharing';
import { DocHead } from './DocHead';
import { DocPanel, type Tab } from './DocPanel';
import { DocRichWebEditor } from './DocRichWebEditor';
import { DocShareSheet } from './DocShareSheet';
import { PanelPills } from './PanelPills';
import { footerLine } from './status';
import { useDocFile } from './useDocFile';

type Props = { file: Document; show: (file: Document) => void };

/** Writes a document. Its comments and versions lie over the text, which stays as it is beneath them. */
export function DocEditor({ file, show }: Props) {
  const styles = useStyles();
  const { bottom } = useSafeAreaInsets();
  const comment = useTypedText(`comment on ${file.id}`);
  const doc = useDocFile(file, show, comment[0].trim() !== '');
  const { wordCount } = useStore(doc.writing.store);
  const [tab, setTab] = useState<Tab | null>(null);
  const [shareOpen, setShareOpen] = useState(false);
  const sharing = useSharing(async (access) => show(await apiClient.shareDoc(file.id, access)));
  const name = doc.title.title.trim() || file.title || 'Document';
  return (
    <Page fills module="Docs" title={name} lead="menu" right={<PanelPills open={tab} onOpen={setTab} />}>
      <Covered covered={tab !== null} style={styles.editor}>
        <DocHead doc={doc} name={name} onShare={() => setShareOpen(true)} />
        <View style={styles.card}>
          <DocRichWebEditor writing={doc.writing} />
        </View>
        <Text style={[styles.foot, { paddingBottom: bottom + spacing.sm }]}>
          {footerLine(wordCount, file.charCount, doc.readOnly)}
        </Text>
      </Covered>
      {tab && <DocPanel tab={tab} doc={doc} comment={comment} onClose={() => setTab(null)} />}
      {shareOpen && <DocShareSheet file={file} show={show} sharing={sharing} onClose={() => setShareOpen(false)} />}
    </Page>
  );
}

const useStyles = paletteStyles((c) => ({
  editor: { flex: 1, paddingHorizontal: spacing.lg },
  card: {
    flex: 1,
    minHeight: 180,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line2,
    overflow: 'hidden',
    backgroundColor: '#ffffff',
  },
  foot: { ...typography.caption, paddingTop: spacing.sm, color: c.muted },
}));
