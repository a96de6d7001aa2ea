import { type AddTrackRequest, TrackInfo, TrackType, VideoQuality } from '@livekit/protocol';
import type { MediaStreamTrack, RTCTrackEvent } from 'werift';

import { newToken } from '../core/tokens';
import { localDescription, newConnection } from './connection';
import { otherSideOf } from './otherSide';

/** Somebody's microphone or camera, as it arrives. */
export type Publication = {
  info: TrackInfo;
  track: MediaStreamTrack;
  /** It comes in several sizes, of which the call uses one. */
  hasSizes: boolean;
  /** Pictures say only what has changed. Who begins to watch needs one that is whole. */
  askForWholePicture: () => void;
};

/** Cameras offer their pictures in up to three sizes. This one suits a tile on a phone, and the others need not be sent. */
const SIZE = 'h';
export const QUALITIES = [
  { quality: VideoQuality.LOW, enabled: false },
  { quality: VideoQuality.MEDIUM, enabled: true },
  { quality: VideoQuality.HIGH, enabled: false },
];

/** Which track stands in which part of an offer. */
const tracksIn = (sdp: string) =>
  new Map(
    sdp.split('\r\nm=').flatMap((part) => {
      const [mid, track] = [/^a=mid:(\S+)/m, /^a=msid:\S+ (\S+)/m].map((pattern) => pattern.exec(part)?.[1]);
      return mid && track ? [[mid, track]] : [];
    }),
  );

/** Each time that somebody shows their screen, a part or two are added. From this many on, their client calls anew. */
const MOST_PARTS = 50;
/** What a client calls a track is told to everybody, again and again. */
const LONGEST_NAME = 200;

/** What a person sends to the call. Tracks are announced first, then offered, and then they arrive. */
export function receiveFrom(onPublish: (publication: Publication) => void) {
  const connection = newConnection();
  const { describe, addAddress } = otherSideOf(connection);
  const announced = new Map<string, TrackInfo>();
  let offered = new Map<string, string>();

  connection.ontrack = ({ transceiver, receiver, ...event }: RTCTrackEvent) => {
    const track = receiver.trackByRID[SIZE] ?? event.track;
    const name = offered.get(transceiver.mid ?? '') ?? '';
    const info = announced.get(name);
    if (!info) return; // Each new offer reports all tracks again.
    announced.delete(name);
    const askForWholePicture = () => {
      if (track.header) receiver.sendRtcpPLI(track.header.ssrc).catch(() => {}); // Their line may just have ended.
    };
    onPublish({ info, track, hasSizes: track.rid === SIZE, askForWholePicture });
  };

  return {
    connection,
    addAddress,
    announce: ({ cid, type, name, source, muted, width, height, stream }: AddTrackRequest) => {
      if (announced.size === MOST_PARTS || [name, stream].some(({ length }) => length > LONGEST_NAME))
        throw new Error('More is announced than anybody sends.');
      const mimeType = type === TrackType.AUDIO ? 'audio/opus' : 'video/VP8';
      const sid = `TR_${newToken()}`;
      const info = new TrackInfo({ sid, type, name, source, muted, width, height, stream, mimeType });
      announced.set(cid, info);
      return info;
    },
    answer: async (sdp: string) => {
      offered = tracksIn(sdp);
      await describe('offer', sdp, MOST_PARTS);
      return localDescription(connection, 'answer');
    },
  };
}
