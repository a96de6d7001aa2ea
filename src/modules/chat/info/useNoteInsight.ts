import { useEffect, useState } from 'react';

import { apiClient } from '@/api/client';
import { useAuthStore } from '@/session/auth.store';
import type { ChatMessage } from '@/shared/chat';

import { useChatStore } from '../store/chat.store';
import { bestTicketLink, linksInNotes, peopleInNotes } from './insight';

type Best = ReturnType<typeof bestTicketLink>;

/** The ticket that the notes seem to be about, asked anew whenever they change. */
function useBestTicket(messages: ChatMessage[]): Best {
  const [best, setBest] = useState<Best>(null);
  useEffect(() => {
    let isWanted = messages.length > 0;
    setBest((before) => (isWanted ? before : null));
    if (isWanted)
      apiClient
        .listSupportTickets({ queue: 'all', limit: 50 })
        .then(({ tickets }) => bestTicketLink(messages, tickets))
        .catch(() => null)
        .then((found) => isWanted && setBest(found));
    return () => {
      isWanted = false;
    };
  }, [messages]);
  return best;
}

/** Whom and what the notes of a channel speak of. */
export function useNoteInsight(notes: ChatMessage[]) {
  const directory = useChatStore((s) => s.directory);
  const myId = useAuthStore((s) => s.user?.id);
  const best = useBestTicket(notes);

  const requester = best?.requesterName ?? '';
  const [firstName = ''] = requester.toLowerCase().split(/\s+/);
  const people = peopleInNotes(notes, directory, myId).map((person) =>
    !person.memberId && firstName && person.name.toLowerCase() === firstName ? { ...person, name: requester } : person,
  );
  const links = linksInNotes(notes);
  const isNew = best && !links.some(({ key }) => key === best.link.key);
  return { people, links: isNew ? [...links, best.link] : links };
}
