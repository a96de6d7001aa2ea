/*
 * Puts the workspace of one ticket together from its head, conversation, composer and past
 * tickets, with the context panel on top when asked for. `useTicket` supplies the data and
 * `reload`; `useTicketWork` takes both and gives the actions that head and composer share. When it
 * calls `showNewest`, a count goes up here and passes through the conversation to its last
 * comment. The page itself stores only that count, where the composer stands and whether the panel
 * is open.
 */
import { useState } from 'react';
import { ActivityIndicator, Dimensions, RefreshControl, StyleSheet, View } from 'react-native';

import { GOLD } from '@/theme/palettes';
import { spacing } from '@/theme/tokens';
import { DetailsButton } from '@/ui/DetailsButton';
import { ErrorBox } from '@/ui/ErrorBox';
import { Covered } from '@/ui/page/Covered';
import { ScrollArea } from '@/ui/page/ScrollArea';
import { RefreshButton } from '@/ui/RefreshButton';
import { useSystemBack } from '@/ui/ways/useSystemBack';

import { HelpDeskPage } from '../kit';
import type { SupportScreenProps } from '../routes';
import { Composer } from './Composer';
import { ContextPanel } from './ContextPanel';
import { Conversation } from './Conversation';
import { PastTickets } from './PastTickets';
import { TicketHead } from './TicketHead';
import { useTicket } from './useTicket';
import { useTicketWork } from './useTicketWork';

/**
 * The key makes React mount a fresh page when the id changes. Without it the count, the composer's
 * place and the open panel would carry over from one ticket to the next.
 */
export const SupportDetailScreen = ({ route }: SupportScreenProps<'SupportDetail'>) => (
  <TicketPage key={route.params.id} id={route.params.id} />
);

/** The height below which head and composer would leave no room for the conversation. */
const ROOMY = 700;

/** The workspace of one ticket: where it stands, what was said, and the answer that an agent writes. */
function TicketPage({ id }: { id: string }) {
  const { ticket, loading, error, viewers, past, article, reload } = useTicket(id);
  const [news, setNews] = useState(0);
  // Comes after `useTicket` because it needs its results. The count is raised from its latest
  // value, so two calls in a row add two even if the callback is from an earlier render.
  const work = useTicketWork(id, { ticket, reload, showNewest: () => setNews((count) => count + 1) });
  // The composer stays where it is when the keyboard or a turn of the phone changes the height: somebody may be writing
  // in it.
  const [isRoomy] = useState(() => Dimensions.get('window').height >= ROOMY);
  const [isContextShown, showContext] = useState(false);
  // While the panel is open, the system's back is given this callback, which closes the panel.
  useSystemBack(isContextShown, () => showContext(false));
  // A window 667 high puts the composer into the scrolling column, one of 844 puts it below; it is
  // never in both, and both places use the same `work`. An error does not hide a ticket that is
  // there. The context panel follows `Covered` as a sibling, so it is drawn over it and is not
  // itself covered.
  return (
    <HelpDeskPage
      page="Ticket workspace"
      showBack
      fills
      right={
        <>
          <DetailsButton
            label="Context"
            testID="support-context"
            open={isContextShown}
            onPress={() => showContext(!isContextShown)}
          />
          <RefreshButton onPress={reload} />
        </>
      }
    >
      {error && <ErrorBox text={error} onRetry={reload} />}
      {loading && <ActivityIndicator size="large" color={GOLD} style={styles.frame} />}
      {ticket && (
        <View style={styles.frame}>
          <Covered covered={isContextShown} style={styles.frame}>
            <ScrollArea
              refreshControl={<RefreshControl refreshing={false} onRefresh={reload} tintColor={GOLD} />}
              style={styles.frame}
              contentContainerStyle={styles.column}
            >
              <TicketHead ticket={ticket} viewers={viewers} work={work} />
              <Conversation ticket={ticket} news={news} />
              {!isRoomy && <Composer inColumn ticket={ticket} work={work} />}
              <PastTickets tickets={past} requester={ticket.requester} />
            </ScrollArea>
            {isRoomy && <Composer ticket={ticket} work={work} />}
          </Covered>
          {isContextShown && <ContextPanel requester={ticket.requester} article={article} past={past} />}
        </View>
      )}
    </HelpDeskPage>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  column: { gap: spacing.lg, padding: spacing.lg, paddingBottom: spacing.xxl },
});
