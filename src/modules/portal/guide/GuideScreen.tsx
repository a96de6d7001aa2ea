import { useState } from 'react';
import { View } from 'react-native';

import { apiClient } from '@/api/client';
import { useScrollTo } from '@/ui/useScrollTo';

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
  // The page stands below the list, so it comes into view whenever it is opened.
  const { scroller, mark, scroll } = useScrollTo();
  const loaded = usePortal(`preview ${path}`, (id) => apiClient.portalPreview(id, path), 'The guide didn’t open.', {
    stays: true,
  });
  const { pages = [], page } = loaded.data ?? {};
  const open = (next: string) => (next === path ? scroll() : setPath(next));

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
          onLayout={(event) => {
            mark(event);
            scroll();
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
