/*
 * Lays a scrolling panel over the ticket with a card for the requester, a suggested article if
 * there is one, and the past tickets. It loads nothing and keeps no state: the ticket page passes
 * the data in and decides when the panel is shown. The links in it lead on through the support
 * navigation, to the article's editor or to another ticket.
 */
import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import type { KbArticle, SupportTicket, TicketRequester } from '@/shared/support';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';
import { Pill } from '@/ui/Pill';
import { TextLink } from '@/ui/TextLink';
import { useWordRoom } from '@/ui/useWordRoom';

import { Avatar } from '../kit';
import type { SupportRoutes } from '../routes';
import { PastTickets } from './PastTickets';

/**
 * Without an `article` its card is left out. `past` is passed on as it is, because `PastTickets`
 * tells a missing list, which draws nothing, from an empty one, which draws a line saying so.
 */
type Props = { requester: TicketRequester; article?: KbArticle; past?: SupportTicket[] };

/** The panel over a ticket: who asks, what might help them, and what they asked before. */
export function ContextPanel({ requester, article, past }: Props) {
  const styles = useStyles();
  return (
    <ScrollView style={styles.panel} contentContainerStyle={styles.content}>
      <RequesterCard {...requester} />
      {article && <ArticleCard article={article} />}
      <PastTickets tickets={past} requester={requester} />
    </ScrollView>
  );
}

/**
 * A `userId` is what makes somebody a teammate here; without one they count as a customer. An
 * empty name falls back to the email, which then stands in the card twice. `useWordRoom` is a hook
 * although it is called inside the style, so it must not move behind a condition.
 */
function RequesterCard({ name, email, userId }: TicketRequester) {
  const styles = useStyles();
  const { sel, text2 } = useCalPalette();
  return (
    <Panel>
      <View style={styles.requester}>
        <Avatar name={name} email={email} size={44} />
        <View style={[styles.texts, useWordRoom()]}>
          <Text style={styles.title}>{name || email}</Text>
          <Text style={styles.detail}>{userId ? 'Teammate' : 'Customer'}</Text>
          <Text selectable style={styles.detail}>
            {email}
          </Text>
          <Pill text={userId ? 'team' : 'customer'} background={sel} color={text2} />
        </View>
      </View>
    </Panel>
  );
}

/**
 * Drafts and published articles open the same editor route; only the wording of the link differs.
 */
function ArticleCard({ article: { id, title, category, published } }: { article: KbArticle }) {
  const styles = useStyles();
  const navigation = useNavigation<NativeStackNavigationProp<SupportRoutes>>();
  // The filter drops `false` and an empty category, so no stray separator is left. A draft in
  // 'Billing' reads 'Draft · Billing · not on the public site', and a published article without a
  // category reads just 'Published'.
  const about = [published ? 'Published' : 'Draft', category, !published && 'not on the public site'];
  return (
    <Panel>
      <Kicker text="Suggested article" />
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.detail}>{about.filter(Boolean).join(' · ')}</Text>
      <TextLink
        inline
        underlined
        title={published ? 'Open article' : 'Finish and publish'}
        onPress={() => navigation.navigate('SupportKbEdit', { id })}
      />
    </Panel>
  );
}

/**
 * The panel is positioned absolutely and fills the frame it is placed in. It needs a background of
 * its own, or the ticket beneath would show through.
 */
const useStyles = paletteStyles((c) => ({
  panel: { ...StyleSheet.absoluteFill, backgroundColor: c.bg },
  content: { gap: spacing.lg, padding: spacing.lg, paddingBottom: spacing.xxxl },
  requester: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: spacing.md },
  texts: { alignItems: 'flex-start', gap: spacing.xs },
  title: { ...typography.name, fontWeight: '700', color: c.text },
  detail: { ...typography.note, lineHeight: 18, color: c.text2 },
}));
