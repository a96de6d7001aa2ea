import type { FlowTrigger } from '@/shared';

import { now } from '../core/clock';
import type { Org } from '../core/store';
import { startFlows } from './flowRuns';
import { countOutcome, type Outcome } from './outcomes';
import { subscribers } from './people';
import { type Message, messages } from './queue';

/** Counts the first time that a reader does something with a mail. Only campaigns start flows, or flows would start each other. */
function note(org: Org, id: string, mark: 'openedAt' | 'clickedAt', outcome: Outcome, event: FlowTrigger) {
  const message: Message | undefined = messages(org).find(id);
  if (!message || message[mark]) return;
  messages(org).put({ ...message, [mark]: now().toISOString() });
  countOutcome(org, outcome);
  const person = subscribers(org).find(message.subscriberId);
  if (person && message.campaignId) startFlows(org, event, person);
}

export const noteOpen = (org: Org, id: string) => note(org, id, 'openedAt', 'open', 'opened');

/** Counts a click, and the opening with it, even where no picture was loaded. */
export function noteClick(org: Org, id: string) {
  noteOpen(org, id);
  note(org, id, 'clickedAt', 'click', 'clicked');
}
