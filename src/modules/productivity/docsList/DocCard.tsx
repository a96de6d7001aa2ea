/*
 * Draws a document as a card: a preview of its page over the title and a line of facts, with a row
 * of actions below. `useDocActions` turns the props into the handlers, and `trash` decides which
 * actions are offered. In the trash these are restoring and deleting, elsewhere the star and the
 * owner's name.
 */
import FileText from 'lucide-react-native/icons/file-text';
import Star from 'lucide-react-native/icons/star';
import { StyleSheet, Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { useToday } from '@/ui/loading/useToday';
import { StarButton } from '@/ui/StarButton';
import { Tappable } from '@/ui/Tappable';

import { relativeWhen } from '../docText';
import { ownerLabel, wordsLabel } from './labels';
import { PagePreview } from './PagePreview';
import { TrashActions } from './TrashActions';
import { type DocItemProps, useDocActions } from './useDocActions';

/** A document with the top of its first page. */
export function DocCard(props: DocItemProps) {
  const { doc, userId, accent = '', trash, onDelete } = props;
  const today = useToday();
  const styles = useStyles();
  const palette = useCalPalette();
  // Gets the props as a whole, as the row does, so that cards and rows act alike.
  const { open, openMenu, star, restore } = useDocActions(props);
  // One text for the eye and for the label of the pressable part. A document changed today begins
  // with "Edited today", one in the trash with "Moved to Trash today"; the day is taken from
  // `updatedAt` in both cases.
  const facts = `${trash ? 'Moved to Trash' : 'Edited'} ${relativeWhen(doc.updatedAt, today)} · ${wordsLabel(doc)}`;
  // The action row lies beside the Tappable and not within it, so a press on the star or on a
  // trash action does not open the document as well. The small filled star in the foot only shows
  // a state and takes no press.
  return (
    <View style={styles.card}>
      <Tappable
        label={`${doc.title}, ${facts}`}
        onPress={open}
        onMenu={openMenu}
        testID={`docs-open-${doc.id}`}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <PagePreview doc={doc} />
        <View style={styles.foot}>
          <Icon icon={FileText} color={accent} />
          <View style={styles.texts}>
            <Text numberOfLines={1} style={styles.title}>
              {doc.title}
            </Text>
            <Text numberOfLines={2} style={styles.facts}>
              {facts}
            </Text>
          </View>
          {!trash && doc.starred && <Icon icon={Star} color={palette.accent} size={16} filled />}
        </View>
      </Tappable>
      {trash ? (
        <TrashActions id={doc.id} title={doc.title} onRestore={restore} onDelete={onDelete} />
      ) : (
        <View style={styles.actions}>
          <StarButton starred={doc.starred} of={doc.title} onPress={star} />
          <Text numberOfLines={1} style={styles.owner}>
            {ownerLabel(doc, userId)}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * `overflow: 'hidden'` cuts the preview to the card's round corners, which its own square edges
 * would otherwise cover.
 */
const useStyles = paletteStyles((c) => ({
  card: {
    marginBottom: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line2,
    overflow: 'hidden',
    backgroundColor: c.panel,
  },
  pressed: { opacity: 0.8 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, padding: spacing.md },
  texts: { flex: 1 },
  title: { ...typography.name, fontWeight: '700', color: c.text },
  facts: { ...typography.caption, color: c.text2 },
  actions: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: 2,
    paddingRight: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: c.line,
  },
  owner: { flexShrink: 1, ...typography.caption, color: c.muted },
}));
