/*
 * Draws two chips above a queue, one that flips the sort order and one that unfolds the list of
 * priorities. The chosen priority and order belong to the parent and come back as props; only
 * whether the list is unfolded is kept here. Each choice reports just the one field that changed,
 * so the receiver has to merge it with the other.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useFocusBack } from '@/platform/keys/keysGoOn';
import type { TicketOrder, TicketPriority } from '@/shared/support';
import { spacing } from '@/theme/tokens';
import { SideBySide } from '@/ui/SideBySide';

import { pretty } from '../format';
import { FilterChip } from '../kit';

export type Priority = TicketPriority | 'any';
/**
 * The order here is the order of the chips, with 'any' standing for no filter.
 */
const PRIORITIES: Priority[] = ['any', 'urgent', 'high', 'normal', 'low'];

type Props = {
  priority: Priority;
  order: TicketOrder;
  onChoose: (choice: { priority: Priority } | { order: TicketOrder }) => void;
};

/** In which order a queue stands, and which priority it shows. */
export function QueueChoices({ priority, order, onChoose }: Props) {
  const [isOpen, setOpen] = useState(false);
  const isAny = priority === 'any';
  // Folds the list after a pick, also when the pick is the priority already chosen.
  const choose = (next: Priority) => {
    onChoose({ priority: next });
    setOpen(false);
  };
  // The order chip is always selected, since a queue always has an order, and a press swaps 'due'
  // and 'newest'. The priority chip is selected while its list is open or a priority other than
  // 'any' applies.
  return (
    <View style={styles.choices}>
      <SideBySide>
        <FilterChip
          selected
          label={order === 'due' ? 'Sorted by due time' : 'Sorted by newest'}
          onPress={() => onChoose({ order: order === 'due' ? 'newest' : 'due' })}
        />
        <FilterChip
          selected={isOpen || !isAny}
          label={`Priority: ${isAny ? 'any' : pretty(priority)}`}
          onPress={() => setOpen(!isOpen)}
        />
      </SideBySide>
      {isOpen && <PriorityChoice priority={priority} onChoose={choose} />}
    </View>
  );
}

/**
 * A component of its own because it mounts only while the list is open, which ties useFocusBack to
 * that time.
 */
function PriorityChoice({ priority, onChoose }: { priority: Priority; onChoose: (priority: Priority) => void }) {
  useFocusBack();
  return (
    <SideBySide label="Priority">
      {PRIORITIES.map((choice) => (
        <FilterChip
          key={choice}
          selected={choice === priority}
          label={pretty(choice)}
          onPress={() => onChoose(choice)}
        />
      ))}
    </SideBySide>
  );
}

const styles = StyleSheet.create({
  choices: { gap: spacing.sm, paddingHorizontal: spacing.lg, paddingVertical: spacing.md },
});
