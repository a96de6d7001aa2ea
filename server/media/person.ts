import { ParticipantInfo_State, SignalResponse } from '@livekit/protocol';
import type { WebSocket } from 'ws';

import { newToken } from '../core/tokens';
import { type Publication, receiveFrom } from './publishing';
import { sendTo } from './subscribing';
import type { Ticket } from './tickets';

/** After how many seconds of silence somebody has gone without a word. */
export const SILENCE = 30;

/** How many bytes may wait for a client that takes none. */
const MOST_WAITING = 2_000_000;

type Message = NonNullable<NonNullable<ConstructorParameters<typeof SignalResponse>[0]>['message']>;
export type Person = ReturnType<typeof connect>;

/** One person's connection to a call: messages go through the channel, sound and pictures through two peer connections. */
export function connect(
  channel: WebSocket,
  ticket: Ticket,
  { onPublish, onLeave }: { onPublish: (publication: Publication) => void; onLeave: () => void },
) {
  const say = (message: Message) => {
    if (channel.bufferedAmount > MOST_WAITING) cut(new Error('Somebody takes nothing of what their call tells them.'));
    if (channel.readyState === channel.OPEN) channel.send(new SignalResponse({ message }).toBinary());
  };
  /** Ends a connection that is in disorder. The client makes a new one by itself. */
  const cut = (failure: unknown) => {
    if (channel.readyState === channel.OPEN) console.error(failure);
    channel.terminate();
  };
  const fromThem = receiveFrom(onPublish);
  const toThem = sendTo((offer) => say({ case: 'offer', value: offer }), cut);
  return {
    ...ticket,
    sid: `PA_${newToken()}`,
    publications: [] as Publication[],
    spokeAt: 0,
    fromThem,
    toThem,
    say,
    cut,
    close: () => {
      void fromThem.connection.close();
      void toThem.close();
      channel.close();
      onLeave();
    },
  };
}

/** What the others see of a person. */
export const infoOf = ({ sid, identity, name, publications }: Person, state = ParticipantInfo_State.ACTIVE) => ({
  sid,
  identity,
  name,
  state,
  tracks: publications.map(({ info }) => info),
  permission: { canPublish: true, canSubscribe: true, canPublishData: true },
});

/** What everybody in a call learns of it. */
export const roomInfo = (call: string, activeRecording: boolean) => ({
  sid: `RM_${call}`,
  name: call,
  activeRecording,
});

/** The first word to a person: whom they find in the call. */
export const welcome = (person: Person, others: Person[], isFilmed: boolean) =>
  person.say({
    case: 'join',
    value: {
      room: roomInfo(person.call, isFilmed),
      participant: infoOf(person),
      otherParticipants: others.map((other) => infoOf(other)),
      subscriberPrimary: false,
      pingInterval: SILENCE / 3,
      pingTimeout: SILENCE,
      serverInfo: { protocol: 16, version: '1.8.0' },
      enabledPublishCodecs: [{ mime: 'video/VP8' }, { mime: 'audio/opus' }],
    },
  });
