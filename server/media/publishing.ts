import { type AddTrackRequest, TrackInfo, TrackType, VideoQuality } from '@livekit/protocol';
import type { MediaStreamTrack, RTCTrackEvent } from 'werift';

import { newToken } from '../core/tokens';
import { localDescription, newConnection } from './connection';
import { otherSideOf } from './otherSide';

/** Somebody's microphone or camera, as it arrives. */
export type Publication = {
  info: TrackInfo;
  track: MediaStreamTrack;
  /** The camera comes in several sizes (simulcast), of which the call uses one. */
  hasSizes: boolean;
  /** Asks for a whole picture (keyframe): the others say only what has changed, and whoever begins to watch needs one. */
  askForWholePicture: () => void;
};

/** Cameras offer their pictures in up to three sizes. This one suits a tile on a phone, and the others need not be sent. */
const SIZE = 'h';
export const QUALITIES = [
  { quality: VideoQuality.LOW, enabled: false },
  { quality: VideoQuality.MEDIUM, enabled: true },
  { quality: VideoQuality.HIGH, enabled: false },
];

/** The tracks of an offer, by its parts. */
const tracksIn = (sdp: string) =>
  new Map(
    sdp.split('\r\nm=').flatMap((part) => {
      const [mid, track] = [/^a=mid:(\S+)/m, /^a=msid:\S+ (\S+)/m].map((pattern) => pattern.exec(part)?.[1]);
      return mid && track ? [[mid, track]] : [];
    }),
  );

/** From how many parts on a client has to call anew. Each time that somebody shows their screen, a part or two are added. */
const MOST_PARTS = 50;
/** The longest name of a track: it is told to everybody, again and again. */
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
    if (!info) return; // Each new offer reports all tracks again, also those that are known.
    announced.delete(name);
    const askForWholePicture = () => {
      if (track.header) receiver.sendRtcpPLI(track.header.ssrc).catch(() => {}); // The person's connection may just have ended.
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
