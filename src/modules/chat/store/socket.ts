import { io, type Socket } from 'socket.io-client';

import { apiClient } from '@/api/client';
import { API_URL } from '@/api/config';

const LONGEST_PAUSE = 30_000;

let socket: Socket | null = null;
/** How often the server has turned this connection away. */
let refusals = 0;

/** The one connection that brings news of all chats. */
export function connectChatSocket(): Socket {
  socket ??= open();
  // A lost connection comes back by itself, and must not be opened twice.
  if (!socket.active) socket.connect();
  return socket;
}

function open() {
  const made = io(new URL(API_URL).origin, {
    path: '/api/v1/chat/socket.io',
    transports: ['websocket'],
    autoConnect: false,
    forceNew: true,
    auth: (give) => give({ token: apiClient.getAccessTokenSync() ?? '' }),
  });
  const renew = () => {
    if (made.active) return;
    const pause = Math.min(LONGEST_PAUSE, 500 * 2 ** refusals++);
    setTimeout(async () => {
      await apiClient.me().catch(() => {}); // This request renews an expired token, or ends the session.
      if (socket === made) connectChatSocket();
    }, pause);
  };
  // The library does not come back by itself after a refusal.
  made.on('connect_error', renew);
  made.on('disconnect', renew);
  // The library leaves an attempt hanging that got no answer in time, and browsers begin no other one beside it.
  made.io.on('error', () => {
    const { readyState, transport } = made.io.engine;
    if (readyState !== 'open') transport.close();
  });
  made.on('connect', () => {
    refusals = 0;
  });
  return made;
}

/** Replaces a connection that has died without a word, which would take most of a minute to notice. */
export const reopenChatSocket = () => {
  if (socket?.connected) socket.io.engine.close();
};

export function disconnectChatSocket() {
  socket?.removeAllListeners();
  socket?.disconnect();
  socket = null;
}

export const joinChatSpace = (spaceId: string) => void connectChatSocket().emit('space:join', { spaceId });

const tell = (event: string, spaceId: string) => {
  if (socket?.connected) socket.emit(event, { spaceId });
};
export const leaveChatSpace = (spaceId: string) => tell('space:leave', spaceId);
export const emitTyping = (spaceId: string) => tell('typing', spaceId);
