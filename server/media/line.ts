import {
  DisconnectReason,
  LeaveRequest_Action,
  type SignalRequest as Request,
  SignalRequest,
  SignalResponse,
  SignalTarget,
} from '@livekit/protocol';
import type { WebSocket } from 'ws';

import { turn } from '../core/turns';
import { enter, leave, publish, tellOthers } from './calls';
import { connect, type Person, SILENCE } from './person';
import type { Hear } from './service';
import type { Ticket } from './tickets';

/** Does what a person's client asks for. */
async function react(person: Person, { case: what, value }: Request['message']) {
  const { say, publications, fromThem, toThem } = person;
  switch (what) {
    case 'addTrack':
      return say({ case: 'trackPublished', value: { cid: value.cid, track: fromThem.announce(value) } });
    case 'offer':
      return say({ case: 'answer', value: { ...(await fromThem.answer(value.sdp)), id: value.id } });
    case 'answer':
      return toThem.accept(value.sdp);
    case 'trickle': {
      const { addAddress } = value.target === SignalTarget.PUBLISHER ? fromThem : toThem;
      return addAddress(JSON.parse(value.candidateInit));
    }
    case 'mute': {
      const muted = publications.find(({ info }) => info.sid === value.sid);
      if (muted) muted.info.muted = value.muted;
      return tellOthers(person);
    }
    case 'pingReq':
      return say({ case: 'pongResp', value: { lastPingTimestamp: value.timestamp, timestamp: BigInt(Date.now()) } });
    case 'ping':
      return say({ case: 'pong', value: BigInt(Date.now()) });
    case 'leave':
      return leave(person);
  }
}

/** Takes a call. Gives the function that hangs up. */
export function answer(channel: WebSocket, ticket: Ticket, hear: Hear): () => void {
  let work: Promise<unknown> = Promise.resolve();
  let waiting = 0;
  /**
   * Handles messages in their order, for a candidate belongs to the offer before it. Meanwhile the next ones wait on the
   * client's side. All calls have the turns of one organisation, since their clients show no other.
   */
  const inTurn = (act: () => unknown) => {
    waiting++;
    channel.pause();
    work = work
      .then(() => turn({ orgId: 'calls', id: ticket.identity }))
      .then(act)
      .catch(person.cut)
      .finally(() => --waiting || channel.resume());
  };
  const person: Person = connect(channel, ticket, {
    onPublish: (publication) => inTurn(() => publish(person, publication)),
    onLeave: () => hear({ ...ticket, sid: person.sid, isIn: false }),
  });
  enter(person);
  hear({ ...ticket, sid: person.sid, isIn: true });

  const hangUp = () => {
    clearTimeout(silence);
    leave(person);
  };
  const silence = setTimeout(() => channel.terminate(), SILENCE * 1000);
  channel.on('message', (data: Buffer) => {
    silence.refresh();
    inTurn(() => react(person, SignalRequest.fromBinary(data).message));
  });
  channel.on('error', person.cut);
  channel.on('close', hangUp);
  return hangUp;
}

/** Has the client make a new connection: a lost one cannot be taken up again. */
export function askToCallAgain(channel: WebSocket) {
  const value = { reason: DisconnectReason.STATE_MISMATCH, action: LeaveRequest_Action.RECONNECT };
  channel.send(new SignalResponse({ message: { case: 'leave', value } }).toBinary());
  channel.close();
}
