import { useEffect } from 'react';

import { apiClient } from '@/api/client';
import type { WikiPageDetail } from '@/shared/wiki';
import { useLoaded } from '@/ui/loading/useLoaded';

import { WikiScreen } from './kit';
import { PageEditor } from './PageEditor';
import type { WikiScreenProps } from './routes';

export function WikiPageScreen({ route, navigation }: WikiScreenProps<'WikiPage'>) {
  const { id, title } = route.params;
  const ask = async () => {
    const page = await apiClient.wikiPage(id);
    apiClient.wikiView(id).catch(() => {}); // The visit only feeds the insights.
    return page;
  };
  const loaded = useLoaded(['wiki', 'page', id], ask, 'This page could not be loaded.');
  const page = loaded.data;
  const name = page?.title ?? title ?? 'Page';
  useEffect(() => navigation.setOptions({ title: name }), [navigation, name]);
  if (!page) return <WikiScreen back page={name} loaded={loaded} />;
  return (
    <PageEditor
      key={id}
      page={page}
      loaded={loaded}
      onChange={(changed: WikiPageDetail) => loaded.show(changed)}
      onOpen={(other) => navigation.push('WikiPage', { id: other.id, title: other.title })}
    />
  );
}
