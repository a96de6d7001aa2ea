import { type RouteProp, useRoute } from '@react-navigation/native';

import { useLoaded } from '@/ui/loading/useLoaded';
import { Page } from '@/ui/page/Page';

import type { ProductivityRoutes } from '../routes';
import { useEditorCloseHeader } from '../useEditorCloseHeader';
import { SlideEditor } from './SlideEditor';
import { openDeck } from './useSlideFile';

export default function SlideEditorScreen() {
  const { id, title } = useRoute<RouteProp<ProductivityRoutes, 'SlideEditor'>>().params;
  const head = useEditorCloseHeader('SlidesList', title || 'Presentation');
  const file = useLoaded(['productivity', 'presentation', id], () => openDeck(id), 'Could not open presentation.', {
    anew: true,
  });
  return file.data ? <SlideEditor file={file.data} show={file.show} /> : <Page {...head} loaded={file} />;
}
