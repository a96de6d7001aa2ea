import { Text, View } from 'react-native';

import type { WorkItem } from '@/shared/projects';
import { MONOSPACE } from '@/theme/monospace';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { useAction } from '@/ui/loading/useAction';
import { Tappable } from '@/ui/Tappable';

type Props = {
  item: WorkItem;
  onOpen: () => void;
  /** Moves the item to the next column, if there is one. The board says why it can't. */
  onMove?: () => Promise<void>;
};

export function ItemCard({ item, onOpen, onMove }: Props) {
  const styles = useStyles();
  const move = useAction(async () => onMove?.());
  const { key, title, priority, estimate, assigneeLabel } = item;
  const points = estimate != null && `${estimate} pts`;
  return (
    <View style={[styles.card, move.running && styles.moving]}>
      <Tappable
        label={`${key} ${title}`}
        description={[priority !== 'none' && `${priority} priority`, points, assigneeLabel]}
        onPress={onOpen}
        onLongPress={move.run}
        style={styles.texts}
      >
        <Text style={styles.key}>{key}</Text>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.note}>{priority}</Text>
        {(points || assigneeLabel) && (
          <View style={styles.row}>
            {points && <Text style={styles.note}>{points}</Text>}
            <Text numberOfLines={1} style={[styles.note, styles.assignee]}>
              {assigneeLabel}
            </Text>
          </View>
        )}
      </Tappable>
      {onMove && (
        <Tappable label="Move →" description={[key]} disabled={move.running} onPress={move.run} style={styles.move}>
          <Text style={styles.moveText}>Move →</Text>
        </Tappable>
      )}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  card: { borderRadius: 12, borderWidth: 1, borderColor: c.line, backgroundColor: c.card },
  moving: { opacity: 0.55 },
  texts: { gap: spacing.xs, padding: spacing.md, paddingBottom: spacing.sm },
  key: { ...typography.caption, fontFamily: MONOSPACE, color: c.muted },
  title: { ...typography.text, fontWeight: '600', color: c.text },
  note: { ...typography.note, color: c.text2 },
  row: { flexDirection: 'row', gap: spacing.sm },
  assignee: { flex: 1, textAlign: 'right' },
  move: { minHeight: 40, justifyContent: 'center', paddingHorizontal: spacing.md },
  moveText: { ...typography.detail, fontWeight: '600', color: c.link },
}));
