import { type RouteProp, useRoute } from '@react-navigation/native';

import { useLoaded } from '@/ui/loading/useLoaded';
import { Page } from '@/ui/page/Page';

import type { ProductivityRoutes } from '../routes';
import { useEditorCloseHeader } from '../useEditorCloseHeader';
import { SheetEditor } from './SheetEditor';
import { openSheet } from './useSheetFile';

export default function SheetEditorScreen() {
  const { id, title } = useRoute<RouteProp<ProductivityRoutes, 'SheetEditor'>>().params;
  const head = useEditorCloseHeader('SheetsList', title || 'Spreadsheet');
  const file = useLoaded(['productivity', 'sheet', id], () => openSheet(id), 'Could not open spreadsheet.', {
    anew: true,
  });
  return file.data ? <SheetEditor file={file.data} show={file.show} /> : <Page {...head} loaded={file} />;
}
