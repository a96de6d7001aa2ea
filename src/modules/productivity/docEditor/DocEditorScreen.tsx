import { type RouteProp, useRoute } from '@react-navigation/native';

import { useLoaded } from '@/ui/loading/useLoaded';
import { Page } from '@/ui/page/Page';

import type { ProductivityRoutes } from '../routes';
import { useCloseEditor } from '../useEditorCloseHeader';
import { DocEditor } from './DocEditor';
import { openDoc } from './useDocFile';

export default function DocEditorScreen() {
  const { id, title = 'Document' } = useRoute<RouteProp<ProductivityRoutes, 'DocEditor'>>().params;
  const { close } = useCloseEditor('DocsList');
  const file = useLoaded(['productivity', 'doc', id], () => openDoc(id), 'Could not open document.', {
    anew: true,
  });
  return file.data ? (
    <DocEditor file={file.data} show={file.show} />
  ) : (
    <Page module="Docs" title={title} lead="back" onBack={close} loaded={file} />
  );
}
