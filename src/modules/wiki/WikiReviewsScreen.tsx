import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';
import { rowsOf } from '@/ui/page/Page';

import { Paragraph, WikiCard, WikiScreen } from './kit';
import type { WikiScreenProps } from './routes';

export function WikiReviewsScreen({ navigation }: WikiScreenProps<'WikiReviews'>) {
  const queue = useLoaded(['wiki', 'reviews'], apiClient.wikiQueue, 'Reviews could not be loaded.');
  return (
    <WikiScreen
      page="Drafts & reviews"
      loaded={queue}
      rows={rowsOf(queue.data, ({ id, title, pill }) => (
        <WikiCard title={title} detail={pill} onPress={() => navigation.navigate('WikiPage', { id, title })} />
      ))}
    >
      {queue.data?.length === 0 && <Paragraph>No drafts or pages in review.</Paragraph>}
    </WikiScreen>
  );
}
