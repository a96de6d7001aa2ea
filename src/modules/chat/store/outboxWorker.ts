import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import { RequestFailure } from '@/api/http';
import { onForeground } from '@/platform/onForeground';
import type { ChatMessage } from '@/shared/chat';

import { useChatOutboxStore } from './outbox';
import type { ChatOutboxOp } from './outboxStorage';

/** Is told what becomes of messages, to show it. */
type Handlers = {
  reconcileOptimistic: (spaceId: string, clientMessageId: string, message: ChatMessage) => void;
  applyMessageUpdate: (spaceId: string, message: ChatMessage) => void;
  markSendFailed: (spaceId: string, clientMessageId: string, refusal: string) => void;
};

const MOST_IN_A_RUN = 20;
const BETWEEN_RUNS = 500;

const outbox = useChatOutboxStore.getState;
let handlers: Handlers | null = null;
let listens = false;
let timer: ReturnType<typeof setTimeout> | undefined;
/** The current run through the outbox. */
let run: object | null = null;

export const registerChatOutboxHandlers = (given: Handlers) => {
  handlers = given;
};

/** Ends the run when another person comes, who has an outbox of their own: answers to the last one never arrive. */
useChatOutboxStore.subscribe(({ userId }, before) => {
  if (userId === before.userId) return;
  clearTimeout(timer);
  run = null;
});

/**
 * The pause before a retry (exponential backoff): from 3 seconds to 2 minutes, and a little more, so that not everybody
 * comes back at once.
 */
export function retryDelay(attempts: number) {
  const base = Math.min(120_000, 3000 * 2 ** Math.max(0, attempts - 1));
  return Math.round(base + Math.random() * 0.3 * base);
}

/** Whether a status is a refusal for good. An ended session is followed by another one, so it is none. */
const isRefusal = (status = 0) => status >= 400 && status < 500 && ![401, 408, 429].includes(status);

async function deliver({ kind, spaceId, clientMessageId = '', messageId, body = '', ...op }: ChatOutboxOp) {
  if (kind === 'send') {
    const { attachments, replyToId } = op;
    const message = await apiClient.sendChatMessage(spaceId, { body, attachments, clientMessageId, replyToId });
    // The person may have taken the message back meanwhile.
    if (outbox().ops.some(({ id }) => id === op.id)) handlers?.reconcileOptimistic(spaceId, clientMessageId, message);
  } else if (kind === 'delete') {
    await apiClient.deleteChatMessage(spaceId, clientMessageId);
  } else if (messageId && body) {
    handlers?.applyMessageUpdate(spaceId, await apiClient.editChatMessage(spaceId, messageId, body));
  }
}

async function attempt(op: ChatOutboxOp) {
  if (!op.tried) outbox().update(op.id, { tried: true });
  try {
    await deliver(op);
    outbox().remove(op.id);
  } catch (failure) {
    const status = failure instanceof RequestFailure ? failure.status : undefined;
    if (isRefusal(status)) {
      if (op.kind === 'send' && op.clientMessageId)
        handlers?.markSendFailed(op.spaceId, op.clientMessageId, getApiErrorMessage(failure));
      outbox().remove(op.id);
      return;
    }
    const attempts = op.attempts + 1;
    const nextAt = Date.now() + retryDelay(attempts);
    outbox().update(op.id, { attempts, nextAt });
    // Later messages of the space must not arrive first, unless the server stumbles over this one alone.
    if (status !== 500) outbox().postpone(op.spaceId, nextAt);
  }
}

/** Sends what is due, one message after the other. */
async function kickChatOutbox() {
  if (run || !handlers || !outbox().userId) return;
  const mine = {};
  run = mine;
  for (let count = 0; count < MOST_IN_A_RUN && run === mine; count++) {
    const op = outbox().peekDue();
    if (!op) break;
    await attempt(op);
  }
  if (run !== mine) return;
  run = null;
  planNextRun();
}

function planNextRun() {
  clearTimeout(timer);
  const { ops } = outbox();
  if (ops.length === 0) return;
  const due = Math.min(...ops.map(({ nextAt }) => nextAt));
  timer = setTimeout(kickChatOutbox, Math.max(BETWEEN_RUNS, due - Date.now()));
}

/** Sends everything that waits, whatever its pause: the person, the network or the server has come back. */
export function resumeChatOutbox() {
  if (outbox().ops.length > 0) outbox().beginAnew();
  void kickChatOutbox();
}

/** Sends what waits whenever the person comes back to the app, from now on. */
export function initChatOutbox() {
  if (!listens) onForeground(resumeChatOutbox);
  listens = true;
  void kickChatOutbox();
}

export function enqueueSend(message: Omit<ChatOutboxOp, 'id' | 'kind' | 'attempts' | 'nextAt' | 'createdAt'>) {
  outbox().enqueue({ ...message, kind: 'send' });
  void kickChatOutbox();
}

/** Takes back a message that the server has not confirmed. */
export function withdraw(spaceId: string, clientMessageId: string) {
  const op = outbox().ops.find((one) => one.kind === 'send' && one.clientMessageId === clientMessageId);
  if (!op) return; // The server has refused the message.
  outbox().remove(op.id);
  if (!op.tried) return;
  outbox().enqueue({ kind: 'delete', spaceId, clientMessageId });
  void kickChatOutbox();
}
