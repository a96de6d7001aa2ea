import EllipsisVertical from 'lucide-react-native/icons/ellipsis-vertical';
import Star from 'lucide-react-native/icons/star';
import { useState } from 'react';

import { EmptyState } from '@/ui/EmptyState';
import { IconButton } from '@/ui/IconButton';
import { Page } from '@/ui/Page';

import { ActionSheetMenu } from './ActionSheetMenu';
import { useEditorCloseHeader } from './useEditorCloseHeader';
import { useSaving } from './useSaving';

const NOTHING_TO_SAVE: [] = [];

/** Holds the place of an editor until it is built. */
export default function EditorToCome() {
  const head = useEditorCloseHeader('SheetsList', '');
  useSaving(NOTHING_TO_SAVE);
  const [menuOpen, setMenuOpen] = useState(false);
  const star = { id: 'star', label: 'Star', icon: Star, disabled: true, onPress: () => {} };
  return (
    <Page {...head} right={<IconButton icon={EllipsisVertical} label="More" onPress={() => setMenuOpen(true)} />}>
      <EmptyState title="Editor" body="This editor is not built yet." />
      <ActionSheetMenu visible={menuOpen} title="File" items={[star]} onClose={() => setMenuOpen(false)} />
    </Page>
  );
}
