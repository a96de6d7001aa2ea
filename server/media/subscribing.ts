import { MediaStreamTrack } from 'werift';

import { localDescription, newConnection } from './connection';
import { otherSideOf } from './otherSide';
import type { Publication } from './publishing';

type Description = Awaited<ReturnType<typeof localDescription>>;

/** Sends a person what the others send. Whenever that changes, they are offered all of it anew. */
export function sendTo(offer: (description: Description) => void, onFailure: (failure: unknown) => void) {
  const connection = newConnection();
  const { describe, addAddress } = otherSideOf(connection);
  // The client watches only the connection that it sends through, so a failure of this one has to be noticed here.
  connection.connectionStateChange.subscribe((state) => {
    if (state === 'failed') onFailure(new Error('Nothing of the call reaches this person.'));
  });
  const sent = new Map<Publication, () => void>();
  let answered = true;
  let changed = false;

  function negotiate() {
    changed = !answered;
    if (!answered) return;
    answered = false;
    localDescription(connection, 'offer').then(offer).catch(onFailure);
  }

  return {
    connection,
    addAddress,
    add: (publication: Publication, ownerSid: string) => {
      const { info, track, askForWholePicture } = publication;
      const copy = new MediaStreamTrack({ kind: track.kind });
      const { sender } = connection.addTransceiver(copy, { direction: 'sendonly' });
      sender.streamId = `${ownerSid}|${info.sid}`; // The name tells the client whose track it is.
      sender.onPictureLossIndication.subscribe(askForWholePicture);
      const { unSubscribe } = track.onReceiveRtp.subscribe((received) => {
        const packet = received.clone();
        packet.header.extensions = []; // The extensions number the parts of the sender's connection, not of this one.
        copy.writeRtp(packet);
      });
      sent.set(publication, unSubscribe);
      negotiate();
    },
    /** Stops a track. Its place in the offers stays, empty: a place that closes takes later ones with it. */
    remove: (publication: Publication) => {
      sent.get(publication)?.();
      sent.delete(publication);
    },
    accept: async (sdp: string) => {
      await describe('answer', sdp, connection.getTransceivers().length);
      answered = true;
      if (changed) negotiate();
    },
    close: () => {
      for (const stop of sent.values()) stop();
      return connection.close();
    },
  };
}
