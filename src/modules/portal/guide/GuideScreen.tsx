import { useState } from 'react';

import { apiClient } from '@/api/client';
import { InView } from '@/ui/page/InView';
import { rowsOf } from '@/ui/page/Page';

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
  /** How often a page was opened, so that the same one comes into view again. */
  const [openings, setOpenings] = useState(0);
  const loaded = usePortal(`preview ${path}`, (id) => apiClient.portalPreview(id, path), 'The guide didn’t open.', {
    stays: true,
  });
  const { pages = [], page } = loaded.data ?? {};
  const open = (next: string) => {
    setPath(next);
    setOpenings(openings + 1);
  };

  const shown = page && (
    <InView key={page.title} of={openings}>
      <PortalCard>
        <CardTitle text={page.title} />
        <PortalNote text={page.body} />
      </PortalCard>
    </InView>
  );

  return (
    <PortalScreen
      page={reader ? 'Phone reader' : 'Guide'}
      loaded={loaded}
      rows={rowsOf(
        pages.filter(({ status }) => reader || status === 'published'),
        (listed) => <PageLink page={listed} isOpen={listed.path === path} onOpen={() => open(listed.path)} />,
        shown,
      )}
    >
      <PortalNote text={reader ? ABOUT.reader : ABOUT.guide} />
    </PortalScreen>
  );
}
