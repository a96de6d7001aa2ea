/*
 * Draws a document as one row of a list whose rows together look like a single box. The handlers
 * come from `useDocActions`, as for the cards, while the row adds a preview sentence and names the
 * owner among its facts. `first` and `last` tell it which edges of the box it has to draw.
 */
import FileText from 'lucide-react-native/icons/file-text';
import { StyleSheet, Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { useToday } from '@/ui/loading/useToday';
import { StarButton } from '@/ui/StarButton';
import { Tappable } from '@/ui/Tappable';

import { docPreviewLine, relativeWhen } from '../docText';
import { ownerLabel, wordsLabel } from './labels';
import { TrashActions } from './TrashActions';
import { type DocItemProps, useDocActions } from './useDocActions';

/** A document as a row of the box that all share. */
export function DocRow(props: DocItemProps) {
  const { doc, userId, accent = '', first, last, trash, onDelete } = props;
  const today = useToday();
  const styles = useStyles();
  const { open, openMenu, star, restore } = useDocActions(props);
  // Empty when the text would only repeat the title or stand for a picture; the line is then left
  // out, and the row becomes lower.
  const preview = docPreviewLine(doc);
  // The owner comes first, then the day in lower case, such as "yesterday", then the words. The
  // label joins this to the title but leaves the preview out.
  const facts = `${ownerLabel(doc, userId)} · ${relativeWhen(doc.updatedAt, today)} · ${wordsLabel(doc)}`;
  // A row that is alone is both first and last and gets all four edges with round corners. Of
  // three rows, the first has the round top and a hairline below, the second just the hairline,
  // and the third the round bottom.
  return (
    <View style={[styles.row, first && styles.first, last ? styles.last : styles.rule]}>
      <View style={styles.line}>
        <Tappable
          label={`${doc.title}, ${facts}`}
          onPress={open}
          onMenu={openMenu}
          testID={`docs-open-${doc.id}`}
          style={({ pressed }) => [styles.target, pressed && styles.pressed]}
        >
          <Icon icon={FileText} color={accent} size={18} />
          <View style={styles.texts}>
            <Text numberOfLines={1} style={styles.title}>
              {doc.title}
            </Text>
            {preview !== '' && (
              <Text numberOfLines={1} style={styles.preview}>
                {preview}
              </Text>
            )}
            <Text numberOfLines={1} style={styles.facts}>
              {facts}
            </Text>
          </View>
        </Tappable>
        {!trash && <StarButton starred={doc.starred} of={doc.title} onPress={star} />}
      </View>
      {trash && <TrashActions id={doc.id} title={doc.title} onRestore={restore} onDelete={onDelete} />}
    </View>
  );
}

/**
 * Each row draws the left and right edge itself, so the box has no gaps only as long as the rows
 * touch: a margin between them would break its outline.
 */
const useStyles = paletteStyles((c) => ({
  row: { borderColor: c.line2, borderLeftWidth: 1, borderRightWidth: 1, backgroundColor: c.panel },
  first: { borderTopWidth: 1, borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  last: { borderBottomWidth: 1, borderBottomLeftRadius: 16, borderBottomRightRadius: 16 },
  rule: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: c.line },
  line: { flexDirection: 'row', alignItems: 'center', paddingRight: spacing.xs },
  target: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.md,
  },
  pressed: { opacity: 0.6 },
  texts: { flex: 1 },
  title: { ...typography.name, fontWeight: '700', color: c.text },
  preview: { ...typography.caption, color: c.text2 },
  facts: { ...typography.caption, color: c.muted },
}));
