import type { FastifyInstance } from 'fastify';
import { Server, type Socket } from 'socket.io';

import { chatRoomSchema, type SessionUser } from '@/shared';

import { listen, tell } from '../core/live';
import { refuse } from '../core/refusals';
import { onSessionEnd, users, whoHolds } from '../core/session';
import { takeSockets } from '../core/sockets';
import type { Org, Store } from '../core/store';
import { turn } from '../core/turns';
import { membersOf } from './records';

const PATH = '/api/v1/chat/socket.io';

/** The rate limit of "is typing", in milliseconds: everybody in the conversation hears of each. */
const PAUSE = 500;

/** How many characters wait for a client that takes none, and what each message counts besides its own. */
const [MOST_WAITING, EACH] = [2_000_000, 1000];
/** How many devices and tabs one person has at most. Each is sent all that they are told. */
const MOST_CONNECTIONS = 50;

type Who = ReturnType<typeof whoHolds>;
type Events = Record<string, (message: unknown) => void>;

/** How many connections each person has. */
const connections = new Map<string, number>();

/** People who count as online without a device. */
export const alwaysOnline = (org: Org) => org.records<{ id: string }>('chat-always-online');

const isOnline = (org: Org, id: string) => connections.has(id) || alwaysOnline(org).find(id) !== undefined;

const everybody = (org: Org) =>
  users(org)
    .all()
    .map(({ id }) => id);

export const onlinePeople = (org: Org) => everybody(org).filter((id) => isOnline(org, id));

function count(org: Org, { id: userId }: SessionUser, change: 1 | -1) {
  const before = isOnline(org, userId);
  const left = (connections.get(userId) ?? 0) + change;
  if (left > 0) connections.set(userId, left);
  else connections.delete(userId);
  const online = isOnline(org, userId);
  if (online !== before) tell(org, everybody(org), 'presence', () => ({ userId, online }));
}

/** Closes the connection of a client that takes nothing any more. What it has missed waits until it comes back. */
function endDeaf(connection: Socket['conn']) {
  let waiting = 0;
  connection.on('drain', () => {
    waiting = 0;
  });
  connection.on('packetCreate', ({ data = '' }: { data?: string }) => {
    waiting += EACH + data.length;
    if (waiting > MOST_WAITING) connection.close(true);
  });
}

function relayTyping({ org, user }: Who, about: unknown) {
  const room = chatRoomSchema.safeParse(about);
  const members = room.success ? membersOf(org, room.data.spaceId) : [];
  if (!members.includes(user.id)) return;
  const others = members.filter((id) => id !== user.id);
  tell(org, others, 'typing', () => ({ ...room.data, userId: user.id, name: user.fullName }));
}

/**
 * Carries to connected people what they are told. Everybody hears of all their conversations,
 * so it makes no difference here which one they have open.
 */
export function chatChannel(app: FastifyInstance, store: Store) {
  takeSockets(`${PATH}/`);
  const io = new Server<Events, Events, Events, Who>(app.server, {
    path: PATH,
    transports: ['websocket'],
    serveClient: false,
    maxHttpBufferSize: 10_000, // Clients send only the name of a conversation, or a token.
    // Others on this port have WebSockets of their own.
    destroyUpgrade: false,
    // After a short break, a client gets what was said meanwhile, once it has shown a token like everybody else.
    connectionStateRecovery: { skipMiddlewares: false },
  });
  /** Each session hears from its first connection to its end: what it misses in between waits for it for a while. */
  const sessions = new Map<string, () => void>();

  // This waits for no turn: what is said meanwhile would never reach a client that comes back.
  io.use((socket, next) => {
    try {
      socket.data = whoHolds(store, String(socket.handshake.auth.token));
      if ((connections.get(socket.data.user.id) ?? 0) >= MOST_CONNECTIONS) refuse(429, 'You are connected too often.');
      next();
    } catch (refusal) {
      next(refusal as Error);
    }
  });
  io.on('connection', (socket) => {
    const { org, user, sessionId } = socket.data;
    endDeaf(socket.conn);
    void socket.join(sessionId);
    if (!sessions.has(sessionId)) {
      const passOn = (event: string, message: unknown) => {
        const session = io.to(sessionId);
        (event === 'typing' ? session.volatile : session).emit(event, message);
      };
      sessions.set(sessionId, listen(user.id, passOn));
    }
    count(org, user, 1);
    socket.on('disconnect', () => count(org, user, -1));
    let typedAt = 0;
    socket.on('typing', async (about) => {
      if (Date.now() - typedAt < PAUSE) return;
      typedAt = Date.now();
      await turn({ orgId: org.id, id: user.id });
      relayTyping(socket.data, about);
    });
  });

  const end = (sessionId: string) => {
    sessions.get(sessionId)?.();
    sessions.delete(sessionId);
    io.in(sessionId).disconnectSockets(true);
  };
  const stop = onSessionEnd(end);
  app.addHook('preClose', async () => {
    stop();
    for (const sessionId of sessions.keys()) end(sessionId);
    io.engine.close();
  });
}
