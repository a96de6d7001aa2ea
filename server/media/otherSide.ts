import { isIP } from 'node:net';

import type { RTCIceCandidateInit, RTCPeerConnection } from 'werift';

/**
 * How many addresses a client may name. A device has some ten, and new ones in another network, and each is tried with
 * each of ours.
 */
const MOST_ADDRESSES = 100;
/** The longest description of a part. Browsers need some 6 kB for a camera. */
const LONGEST_PART = 20_000;

/**
 * Whether a candidate names an address, and no host: to look up a dead name takes seconds, and whoever calls from behind
 * one is found all the same.
 */
const isAddress = (candidate: string) => isIP(candidate.split(' ')[4] ?? '') > 0;

/**
 * Takes what a client says of its side of a connection. Each description names all parts and addresses anew, so known
 * ones are left out.
 */
export function otherSideOf(connection: RTCPeerConnection) {
  const addresses = new Set<string>();
  const isNew = (address: string) =>
    isAddress(address) &&
    addresses.size < MOST_ADDRESSES &&
    addresses.size < addresses.add(address.replace(/^a=/, '')).size;

  return {
    /** Refuses a description of more parts than there may be, or of one that no browser writes. */
    describe: (type: 'offer' | 'answer', sdp: string, mostParts: number) => {
      const parts = sdp.split(/\r?\nm=/).slice(1);
      const count = Math.max(parts.length, connection.getTransceivers().length);
      if (count > mostParts) throw new Error(`This ${type} may have ${mostParts} parts, and it comes to ${count}.`);
      if (parts.some((part) => part.length > LONGEST_PART)) throw new Error(`A part of this ${type} is too long.`);
      const lines = sdp.split(/\r?\n/).filter((line) => !line.startsWith('a=candidate:') || isNew(line));
      return connection.setRemoteDescription({ type, sdp: lines.join('\r\n') });
    },
    addAddress: async (candidate: RTCIceCandidateInit) => {
      if (candidate.candidate && isNew(candidate.candidate)) await connection.addIceCandidate(candidate);
    },
  };
}
