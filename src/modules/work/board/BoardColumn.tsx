import { Text, View } from 'react-native';

import { sayAloud } from '@/platform/aloud/sayAloud';
import { keysGoTo } from '@/platform/keys/keysGoOn';
import type { BoardStatus, WorkItem } from '@/shared/projects';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { ColumnCards } from '@/ui/lists/ColumnCards';
import { Pill } from '@/ui/Pill';
import { Tappable } from '@/ui/Tappable';

import { AddBox } from './AddBox';
import { fillOf } from './columns';
import { ItemCard } from './ItemCard';

type Props = {
  column: BoardStatus;
  /** The column to which its items go next. The last one has none. */
  next?: BoardStatus;
  items: WorkItem[];
  onOpen: (item: WorkItem) => void;
  onMove: (item: WorkItem, status: string) => Promise<void>;
  /** The title of the item that is being added here, or null. */
  draft: string | null;
  /** Whether the last item was written here, so that the focus goes on where the next one begins. */
  wasWriting: boolean;
  onDraft: (title: string) => void;
  onStartAdding: () => void;
  onStopAdding: () => void;
  onAdd: () => Promise<void>;
};

export function BoardColumn({ column, next, items, onOpen, onMove, draft, wasWriting, ...adding }: Props) {
  const styles = useStyles();
  const fill = fillOf(column, items);
  const moveOn = async (item: WorkItem, to: BoardStatus) => {
    await onMove(item, to.key);
    sayAloud(`${item.key} has moved to ${to.name}`);
  };
  const card = (item: WorkItem) => (
    <View key={item.id} style={styles.card}>
      <ItemCard item={item} onOpen={() => onOpen(item)} onMove={next && (() => moveOn(item, next))} />
    </View>
  );
  return (
    <View style={styles.column}>
      <View style={styles.head}>
        <Heading text={column.name} numberOfLines={1} style={styles.name} />
        {fill && <Text style={[styles.limit, fill.isOver && styles.over]}>{fill.text}</Text>}
        <Pill text={String(items.length)} />
      </View>
      <ColumnCards items={items} renderItem={card} />
      {draft === null ? (
        <Tappable
          ref={wasWriting ? keysGoTo : undefined}
          label="+ Add"
          description={[column.name]}
          onPress={adding.onStartAdding}
          style={styles.add}
        >
          <Text style={styles.addText}>+ Add</Text>
        </Tappable>
      ) : (
        <AddBox title={draft} onChange={adding.onDraft} onCancel={adding.onStopAdding} onAdd={adding.onAdd} />
      )}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  column: {
    width: 280,
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.dark ? c.panel : c.line,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { ...typography.name, flex: 1, color: c.text },
  limit: { ...typography.note, color: c.muted },
  over: {
    paddingHorizontal: spacing.sm,
    borderRadius: 999,
    overflow: 'hidden',
    fontWeight: '700',
    color: '#1A1200',
    backgroundColor: '#FFC53D',
  },
  card: { paddingBottom: spacing.sm },
  add: { minHeight: 44, justifyContent: 'center' },
  addText: { ...typography.detail, fontWeight: '600', color: c.text },
}));
