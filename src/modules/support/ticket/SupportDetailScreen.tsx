import { useRef, useState } from 'react';
import type { ScrollView } from 'react-native';

import { DetailsButton } from '@/ui/DetailsButton';
import { useSystemBack } from '@/ui/useSystemBack';

import { HelpDeskPage } from '../kit';
import type { SupportScreenProps } from '../routes';
import { Composer } from './Composer';
import { ContextPanel } from './ContextPanel';
import { Conversation } from './Conversation';
import { PastTickets } from './PastTickets';
import { TicketHead } from './TicketHead';
import { useTicket } from './useTicket';
import { useTicketWork } from './useTicketWork';

export const SupportDetailScreen = ({ route }: SupportScreenProps<'SupportDetail'>) => (
  <TicketPage key={route.params.id} id={route.params.id} />
);

/** The workspace of one ticket: where it stands, what was said, and the answer that an agent writes. */
function TicketPage({ id }: { id: string }) {
  const { ticket: loaded, viewers, past, article, reload } = useTicket(id);
  const scroller = useRef<ScrollView>(null);
  const showNewest = () => requestAnimationFrame(() => scroller.current?.scrollToEnd());
  const work = useTicketWork(id, reload, showNewest);
  const [isContextShown, showContext] = useState(false);
  useSystemBack(isContextShown, () => showContext(false));
  const ticket = loaded.data;
  return (
    <HelpDeskPage
      page="Ticket workspace"
      showBack
      scroller={scroller}
      loaded={{ ...loaded, refreshing: false, reload }}
      right={
        <DetailsButton
          label="Context"
          testID="support-context"
          open={isContextShown}
          onPress={() => showContext(!isContextShown)}
        />
      }
      footer={ticket && !isContextShown && <Composer requester={ticket.requester} work={work} />}
    >
      {ticket && isContextShown && <ContextPanel requester={ticket.requester} article={article} past={past} />}
      {ticket && !isContextShown && (
        <>
          <TicketHead ticket={ticket} viewers={viewers} work={work} />
          <Conversation ticket={ticket} />
          <PastTickets tickets={past} requester={ticket.requester} />
        </>
      )}
    </HelpDeskPage>
  );
}
