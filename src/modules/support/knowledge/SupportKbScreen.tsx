/*
 * Lists the knowledge base articles with a search and a filter by publish state. The query and the
 * filter go into both the request and the key of the list, so a change of either asks for a list
 * of its own. The same loaded data feeds the cards, the counts on the chips and the number found.
 * A card leads to the edit screen with an id, the button for a new article without one.
 */
import { useState } from 'react';

import { apiClient } from '@/api/client';
import { GOLD } from '@/theme/palettes';
import { DashedBox } from '@/ui/DashedBox';
import { ListFrame } from '@/ui/lists/ListFrame';
import { RefreshButton } from '@/ui/RefreshButton';

import { HelpDeskPage } from '../kit';
import type { SupportScreenProps } from '../routes';
import { useLongList } from '../useLongList';
import { useSubmitted } from '../useSubmitted';
import { ArticleCard } from './ArticleCard';
import { ArticlesHead } from './ArticlesHead';
import { type ArticleFilter, FILTERS } from './filters';

export function SupportKbScreen({ route, navigation }: SupportScreenProps<'SupportKb'>) {
  // query is split off for the request; the rest are the props of the search field.
  const { query, ...search } = useSubmitted();
  const [filter, setFilter] = useState<ArticleFilter>('all');
  // published is undefined for 'all', so the request names neither kind. For drafts it is false, a
  // real value that must not be dropped as if it were empty.
  const { published, empty } = FILTERS[filter];
  const ask = (page: object) => apiClient.listSupportKb({ q: query, published, ...page });
  const loaded = useLongList('articles', [query, filter], ask, 'Failed to load articles', { stays: true });
  // The list needs values before the first load, hence [] and 0. The header gets loaded.data
  // itself and can so tell 'not loaded' from zero.
  const { articles = [], total = 0 } = loaded.data ?? {};
  return (
    <HelpDeskPage
      page={route.params?.label ?? 'Knowledge base'}
      fills
      right={<RefreshButton refreshing={loaded.refreshing} onPress={loaded.reload} />}
    >
      <ListFrame
        items={articles}
        total={total}
        onEnd={loaded.more}
        topic={[query, filter, route.params?.path].join()}
        header={
          <ArticlesHead
            known={loaded.data}
            search={{ ...search, found: query ? loaded.data?.total : undefined }}
            filter={filter}
            onFilter={setFilter}
            onNew={() => navigation.navigate('SupportKbEdit', {})}
          />
        }
        renderItem={(article) => (
          <ArticleCard article={article} onOpen={() => navigation.navigate('SupportKbEdit', { id: article.id })} />
        )}
        empty={<DashedBox inset title={query ? 'No articles match that search.' : empty} />}
        loaded={loaded}
        color={GOLD}
      />
    </HelpDeskPage>
  );
}
