import { Vp8RtpPayload } from 'werift';

import type { Publication } from './publishing';

/** A picture of the film, with its time in milliseconds since the beginning. */
export type Picture = { data: Buffer; isKeyframe: boolean; time: number };

type Camera = Pick<Publication, 'track' | 'askForWholePicture'>;

/**
 * Puts the packets of a camera together to pictures, until the function that it gives is called.
 * Each picture builds on the one before. So the first is a whole one, and after a loss the next whole one is waited for.
 */
export function watch({ track, askForWholePicture }: Camera, now: () => number, onPicture: (picture: Picture) => void) {
  let last: number | undefined;
  let isWaiting = true;
  let isKeyframe = false;
  let parts: Buffer[] = [];
  const { unSubscribe } = track.onReceiveRtp.subscribe(({ header: { sequenceNumber, marker }, payload }) => {
    const isLost = last !== undefined && sequenceNumber !== (last + 1) % 2 ** 16;
    last = sequenceNumber;
    if (isLost && !isWaiting) {
      isWaiting = true;
      askForWholePicture();
    }
    if (payload.length === 0) return; // Browsers send empty packets to find out how much the connection can carry.
    const part = Vp8RtpPayload.deSerialize(payload);
    if (part.payloadHeaderExist) {
      isKeyframe = part.isKeyframe;
      isWaiting &&= !isKeyframe;
      parts = [];
    }
    parts.push(part.payload);
    if (marker && !isWaiting) onPicture({ data: Buffer.concat(parts), isKeyframe, time: now() });
  });
  askForWholePicture();
  return unSubscribe;
}
