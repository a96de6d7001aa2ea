/*
 * Draws what stands above the article list: the title, the button for a new article, the search
 * field and the filter chips. It keeps no state, so the search text and the chosen filter come
 * from the owner and changes go back through the callbacks. The chips are made from FILTERS and
 * follow the order of its keys.
 */
import { StyleSheet, View } from 'react-native';

import type { ArticleList } from '@/shared/support';
import { spacing } from '@/theme/tokens';
import { SearchField } from '@/ui/forms/SearchField';
import { GoldButton } from '@/ui/GoldButton';
import { PageTitle } from '@/ui/page/PageTitle';
import { SideBySide } from '@/ui/SideBySide';

import { FilterChip } from '../kit';
import { type ArticleFilter, FILTERS } from './filters';

type Props = {
  /** The list, once it has loaded. */
  known?: ArticleList;
  /**
   * found is undefined without a search or before its result has loaded, which is not the same as
   * 0 for a search that matched nothing.
   */
  search: { value: string; onChange: (text: string) => void; onSubmit: () => void; found: number | undefined };
  filter: ArticleFilter;
  onFilter: (filter: ArticleFilter) => void;
  onNew: () => void;
};

/**
 * With 3 drafts and 5 published articles the chips read 'All 8', 'Drafts 3' and 'Published 5'.
 * Until the list is known the label stands alone, since a 0 would say something untrue.
 */
function labelOf(name: ArticleFilter, known?: ArticleList) {
  const { label, count } = FILTERS[name];
  return known ? `${label} ${count(known)}` : label;
}

export function ArticlesHead({ known, search, filter, onFilter, onNew }: Props) {
  // Object.keys gives plain strings, so the cast brings the filter names back.
  const names = Object.keys(FILTERS) as ArticleFilter[];
  return (
    <View style={styles.head}>
      <PageTitle
        title="Knowledge base"
        lede="Answers your customers can find on their own. Drafts stay off the public site."
      />
      <GoldButton title="New article" onPress={onNew} />
      <SearchField placeholder="Search articles" {...search} />
      <SideBySide>
        {names.map((name) => (
          <FilterChip
            key={name}
            label={labelOf(name, known)}
            selected={name === filter}
            onPress={() => onFilter(name)}
          />
        ))}
      </SideBySide>
    </View>
  );
}

const styles = StyleSheet.create({
  head: { gap: spacing.lg, padding: spacing.lg },
});
