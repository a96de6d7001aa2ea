import { useRef, useState } from 'react';
import { type ScrollView, View } from 'react-native';

import { apiClient } from '@/api/client';

import { CardTitle, PortalCard, PortalNote, PortalScreen } from '../kit';
import { usePortal } from '../usePortal';
import { PageLink } from './PageLink';

const ABOUT = {
  guide: 'Published pages on this portal. Ask searches their text.',
  reader: 'This is the staff preview, including drafts. A public reader only shows a live public portal.',
};

/** The portal as its readers see it or, for the staff's own phone, with its drafts. */
export function GuideScreen({ reader = false }: { reader?: boolean }) {
  const [path, setPath] = useState('');
  const scroller = useRef<ScrollView>(null);
  const loaded = usePortal(`preview ${path}`, (id) => apiClient.portalPreview(id, path), 'The guide didn’t open.', {
    stays: true,
  });
  const { pages = [], page } = loaded.data ?? {};
  const top = useRef(0);
  // The page stands below the list, so it comes into view whenever it is opened.
  const showPage = () => scroller.current?.scrollTo({ y: top.current });
  const open = (next: string) => (next === path ? showPage() : setPath(next));

  return (
    <PortalScreen page={reader ? 'Phone reader' : 'Guide'} loaded={loaded} scroller={scroller}>
      <PortalNote text={reader ? ABOUT.reader : ABOUT.guide} />
      {pages
        .filter(({ status }) => reader || status === 'published')
        .map((listed) => (
          <PageLink key={listed.id} page={listed} onOpen={() => open(listed.path)} />
        ))}
      {page && (
        <View
          key={page.title}
          onLayout={({ nativeEvent: { layout } }) => {
            top.current = layout.y;
            showPage();
          }}
        >
          <PortalCard>
            <CardTitle text={page.title} />
            <PortalNote text={page.body} />
          </PortalCard>
        </View>
      )}
    </PortalScreen>
  );
}
