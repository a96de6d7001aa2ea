import type { FastifyInstance } from 'fastify';

import type { Ticket } from './tickets';

/** Is called when somebody has come into a call, or has left it. */
export type Hear = (passage: Ticket & { sid: string; isIn: boolean }) => void;

/** What carries the sound and the pictures of meetings. */
export type MediaService = {
  /** Begins its work, lets in who may enter, and tells who comes and goes. */
  open: (app: FastifyInstance, hear: Hear, mayEnter: (ticket: Ticket) => boolean) => void;
  /** The address at which clients call it that reach this server at the given origin. */
  address: (origin: string) => string;
  isReachable: () => boolean;
  /** Switches off the microphones of those who are meant. */
  mute: (call: string, isMeant: (identity: string) => boolean) => void;
  remove: (call: string, identity: string) => void;
  end: (call: string) => void;
  /** Films a call into a file. The function that ends the film gives its length in seconds. */
  record?: (call: string, path: string) => () => Promise<number>;
  /** Ends a film that was begun at this time, and that the server could not end before it stopped. */
  finish?: (path: string, start: Date) => Promise<number>;
};
