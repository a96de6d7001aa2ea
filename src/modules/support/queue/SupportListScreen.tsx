/*
 * Joins the search field, the button for a new ticket and the ticket list into the page of one
 * queue. The route's path picks the queue, the submitted search gives the query, and useQueue
 * loads the tickets for both. Its result serves the refresh button, the number found and the list
 * alike, so they all speak of the same request.
 */
import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet, View } from 'react-native';

import { GOLD, ON_GOLD } from '@/theme/palettes';
import { spacing } from '@/theme/tokens';
import { SearchField } from '@/ui/forms/SearchField';
import { Icon } from '@/ui/Icon';
import { RefreshButton } from '@/ui/RefreshButton';
import { Tappable } from '@/ui/Tappable';

import { HelpDeskPage } from '../kit';
import type { SupportScreenProps } from '../routes';
import { useSubmitted } from '../useSubmitted';
import { pageName, pathToQueue } from './queue';
import { TicketQueue } from './TicketQueue';
import { useQueue } from './useQueue';

export function SupportListScreen({ route, navigation }: SupportScreenProps<'SupportList'>) {
  const { path, label } = route.params ?? {};
  // No path, or one that is not a known queue, gives 'open'.
  const queue = pathToQueue(path);
  // The query is taken out because the rest is spread onto SearchField as its props.
  const { query, ...search } = useSubmitted();
  // Called up here, outside the keyed TicketQueue, so its state outlives a change of queue;
  // useQueue itself falls back to 'any' and 'due' when the queue differs. The key resets what lies
  // below, such as an unfolded priority list.
  const chosen = useQueue(queue, query);
  const { loaded } = chosen;
  // The number found is passed only with a query, so an unsearched queue does not show its total
  // as a search result.
  return (
    <HelpDeskPage
      page={pageName(path, label)}
      fills
      right={<RefreshButton refreshing={loaded.refreshing} onPress={loaded.reload} />}
    >
      <View style={styles.search}>
        <View style={styles.field}>
          <SearchField
            placeholder="Search tickets, people, keys"
            {...search}
            found={query ? loaded.data?.total : undefined}
          />
        </View>
        <Tappable label="New ticket" onPress={() => navigation.navigate('SupportCompose')} style={styles.add}>
          <Icon icon={Plus} color={ON_GOLD} />
        </Tappable>
      </View>
      <TicketQueue key={queue} queue={queue} query={query} chosen={chosen} />
    </HelpDeskPage>
  );
}

const styles = StyleSheet.create({
  search: { flexDirection: 'row', gap: spacing.sm, paddingTop: spacing.md, paddingHorizontal: spacing.lg },
  field: { flex: 1 },
  add: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 46,
    height: 46,
    borderRadius: 12,
    backgroundColor: GOLD,
  },
});
