import { createHmac } from 'node:crypto';

import type { Store } from '../core/store';
import { digest, keptSecret, newToken } from '../core/tokens';

/** Who may enter which call, for as long as the session lasts in which they have asked for it. */
export type Ticket = { call: string; identity: string; name: string; sessionId: string };

/** The key and the secret that this server shares with the media service. The service of its own needs none from outside. */
const KEY = process.env.LIVEKIT_API_KEY || 'quorvane';
let secret = process.env.LIVEKIT_API_SECRET || newToken();

/** Takes the signing secret that lies with the data, so that a restart of the server ends no call. */
export function takeKeptSecret(store: Store) {
  if (!process.env.LIVEKIT_API_SECRET) secret = keptSecret(store.org(''), 'media-secret');
}

const LIFE = 6 * 3600;

const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');
const HEADER = encode({ alg: 'HS256', typ: 'JWT' });
const seal = (text: string) => createHmac('sha256', secret).update(text).digest('base64url');

export function signToken(claims: object): string {
  const seconds = Math.floor(Date.now() / 1000);
  const text = `${HEADER}.${encode({ iss: KEY, nbf: seconds - 10, exp: seconds + LIFE, ...claims })}`;
  return `${text}.${seal(text)}`;
}

/** The claims of a token that was signed with our secret and still holds. */
function readToken(token: string): Record<string, unknown> | undefined {
  const [header, claims = '', signature = ''] = token.split('.');
  if (header !== HEADER || digest(signature) !== digest(seal(`${header}.${claims}`))) return undefined;
  const read = JSON.parse(Buffer.from(claims, 'base64url').toString());
  return read.exp > Date.now() / 1000 ? read : undefined;
}

/** The token that opens a call. What a media service makes known of people is their metadata. */
export const ticketToken = ({ call, identity, name, sessionId }: Ticket): string =>
  signToken({ sub: identity, name, metadata: sessionId, video: { room: call, roomJoin: true } });

type Claims = { sub?: string; name?: string; metadata?: string; video?: { room?: string } };

export function readTicket(token: string): Ticket | undefined {
  const { sub, name = '', metadata = '', video }: Claims = readToken(token) ?? {};
  return sub && video?.room ? { call: video.room, identity: sub, name, sessionId: metadata } : undefined;
}
