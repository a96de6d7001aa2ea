import { useState } from 'react';

import { apiClient } from '@/api/client';
import { GOLD } from '@/theme/palettes';
import { DashedBox } from '@/ui/DashedBox';
import { ListFrame } from '@/ui/ListFrame';
import { RefreshButton } from '@/ui/RefreshButton';
import { useLoaded } from '@/ui/useLoaded';

import { HelpDeskPage } from '../kit';
import type { SupportScreenProps } from '../routes';
import { useSubmitted } from '../useSubmitted';
import { ArticleCard } from './ArticleCard';
import { ArticlesHead } from './ArticlesHead';
import { type ArticleFilter, FILTERS } from './filters';

export function SupportKbScreen({ route, navigation }: SupportScreenProps<'SupportKb'>) {
  const { query, ...search } = useSubmitted();
  const [filter, setFilter] = useState<ArticleFilter>('all');
  const ask = () => apiClient.listSupportKb({ q: query, limit: 100 });
  const loaded = useLoaded(['support', 'articles', query], ask, 'Failed to load articles');
  const { articles = [], total = 0 } = loaded.data ?? {};
  const { shows, empty } = FILTERS[filter];
  return (
    <HelpDeskPage
      page={route.params?.label ?? 'Knowledge base'}
      fills
      right={<RefreshButton refreshing={loaded.refreshing} onPress={loaded.reload} />}
    >
      <ListFrame
        items={articles.filter(shows)}
        received={articles.length}
        total={total}
        topic={[query, filter, route.params?.path].join()}
        header={
          <ArticlesHead
            articles={loaded.data?.articles}
            search={{ ...search, found: query ? loaded.data?.total : undefined }}
            filter={filter}
            onFilter={setFilter}
            onNew={() => navigation.navigate('SupportKbEdit', {})}
          />
        }
        renderItem={(article) => (
          <ArticleCard article={article} onOpen={() => navigation.navigate('SupportKbEdit', { id: article.id })} />
        )}
        empty={<DashedBox inset title={empty} />}
        loaded={loaded}
        color={GOLD}
      />
    </HelpDeskPage>
  );
}
