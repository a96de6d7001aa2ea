/*
 * Loads an item and its comments as one answer, then shows the facts of the item above what people
 * said. Until that answer is there, the page has only its title and the heading of the comments to
 * show.
 */
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { dateFrom, formatDate, isDate } from '@/shared/basics/days';
import type { WorkItem } from '@/shared/projects';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Panel } from '@/ui/Panel';

import type { WorkScreenProps } from '../routes';
import { WorkPage } from '../WorkPage';

/** A piece of work and what people say about it. */
export function WorkItemScreen({ route }: WorkScreenProps<'WorkItem'>) {
  const styles = useStyles();
  // The title from the route heads the page until the item's key is known; without either it is
  // "Item".
  const { itemId, title } = route.params;
  // The id is part of the key, so that each item has its own answer.
  const loaded = useLoaded(
    ['work', 'item', itemId],
    async () => {
      // The two requests do not wait for each other, but one failure fails both: an item is not
      // shown without its comments.
      const [item, comments] = await Promise.all([apiClient.getWorkItem(itemId), apiClient.listWorkComments(itemId)]);
      return { item, comments };
    },
    'Failed to load the item',
  );
  // Both are undefined before the answer, so "No comments." needs a loaded list that is really
  // empty.
  const { item, comments } = loaded.data ?? {};
  return (
    <WorkPage title={item?.key ?? title ?? 'Item'} lead="both" loaded={loaded}>
      {item && <Facts item={item} />}
      <Heading text="Comments" />
      {comments?.length === 0 && <Text style={styles.note}>No comments.</Text>}
      {comments?.map(({ id, authorLabel, body }) => (
        <Panel key={id}>
          <Text style={styles.note}>{authorLabel || 'Someone'}</Text>
          <Text selectable style={styles.text}>
            {body}
          </Text>
        </Panel>
      ))}
    </WorkPage>
  );
}

/**
 * A due date that cannot be read as a day is shown as it came, and a description of nothing but
 * spaces counts as none.
 */
function Facts({ item }: { item: WorkItem }) {
  const styles = useStyles();
  const { key, title, status, priority, type, estimate, dueDate, description } = item;
  // The loose comparison leaves out null and undefined alike, but keeps an estimate of zero, which
  // reads "0 pts".
  const facts = [status, priority, type, ...(estimate == null ? [] : [`${estimate} pts`])];
  return (
    <Panel>
      <View style={{ gap: spacing.xs }}>
        <Text style={styles.key}>{key}</Text>
        <Heading selectable text={title} style={styles.title} />
        <Text style={styles.note}>{facts.join(' · ')}</Text>
        {dueDate && <Text style={styles.note}>Due {isDate(dueDate) ? formatDate(dateFrom(dueDate)) : dueDate}</Text>}
      </View>
      <Text selectable style={styles.text}>
        {description?.trim() || 'No description.'}
      </Text>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  key: { ...typography.detail, fontWeight: '700', color: c.muted },
  title: { ...typography.title, fontSize: 20, color: c.text },
  note: { ...typography.detail, color: c.text2 },
  text: { ...typography.subtitle, color: c.text },
}));
