/*
 * Shows one knowledge base article as a card that opens on a tap. Whether it is published decides
 * both the words and the colours of its pill, and the same state goes into the description with
 * the category and the ticket key. A tag shaped like a ticket key is lifted out and set beside the
 * title, while other tags are not shown. The card loads nothing and leaves the opening to onOpen.
 */
import { Text, View } from 'react-native';

import type { KbArticle } from '@/shared/support';
import { useCalPalette } from '@/theme/appearance.store';
import { MONOSPACE } from '@/theme/monospace';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Pill } from '@/ui/Pill';
import { SideBySide } from '@/ui/SideBySide';
import { Tappable } from '@/ui/Tappable';

import { inBrief } from '../format';
import { noteColors, statusTone } from '../tones';

/**
 * The whole tag must match, in either case: 'HD-12' and 'hd-12' pass, 'hd-12-old' and 'hd-' do
 * not.
 */
const isTicketKey = (tag: string) => /^hd-\d+$/i.test(tag);

export function ArticleCard({ article, onOpen }: { article: KbArticle; onOpen: () => void }) {
  const { title, body, category, published, tags } = article;
  const styles = useStyles();
  const { dark, line2, text2 } = useCalPalette();
  const note = noteColors(dark);
  // Brings both cases into one bg and fg shape for the pill: a published article looks like an
  // open ticket, a draft like a note.
  const state = published ? statusTone('open', dark) : { bg: note.tag, fg: note.fg };
  // The first match wins, so ['billing', 'hd-7', 'hd-9'] gives 'hd-7'. Without a match it is
  // undefined and no key is drawn.
  const ticketKey = tags.find(isTicketKey);
  return (
    <Tappable
      label={title}
      description={[published ? 'Published' : 'Draft', category, ticketKey]}
      onPress={onOpen}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View style={styles.line}>
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {ticketKey && <Text style={styles.key}>{ticketKey}</Text>}
      </View>
      <SideBySide>
        <Pill text={published ? 'Published' : 'Draft'} background={state.bg} color={state.fg} />
        {category && <Pill text={category} background="transparent" color={text2} border={line2} />}
      </SideBySide>
      {body !== '' && (
        <Text numberOfLines={2} style={styles.body}>
          {inBrief(body)}
        </Text>
      )}
    </Tappable>
  );
}

/**
 * flex: 1 lets a long title wrap in the room beside the ticket key and not push the key off the
 * card.
 */
const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.sm,
    marginHorizontal: spacing.lg,
    marginBottom: spacing.md,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  pressed: { backgroundColor: c.raised },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  title: { ...typography.name, flex: 1, fontWeight: '700', color: c.text },
  key: { fontFamily: MONOSPACE, fontSize: 12, color: c.muted },
  body: { ...typography.note, lineHeight: 18, color: c.text2 },
}));
