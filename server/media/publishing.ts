import { type AddTrackRequest, TrackInfo, TrackType, VideoQuality } from '@livekit/protocol';
import type { MediaStreamTrack, RTCTrackEvent } from 'werift';

import { newToken } from '../core/tokens';
import { localDescription, newConnection } from './connection';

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
      const [mid, track] = [/a=mid:(\S+)/, /a=msid:\S+ (\S+)/].map((pattern) => pattern.exec(part)?.[1]);
      return mid && track ? [[mid, track]] : [];
    }),
  );

/** What a person sends to the call. Tracks are announced first, then offered, and then they arrive. */
export function receiveFrom(onPublish: (publication: Publication) => void) {
  const connection = newConnection();
  const announced = new Map<string, TrackInfo>();
  const published = new Set<TrackInfo>();
  let offered = new Map<string, string>();

  connection.ontrack = ({ transceiver, receiver, ...event }: RTCTrackEvent) => {
    const track = receiver.trackByRID[SIZE] ?? event.track;
    const info = announced.get(offered.get(transceiver.mid ?? '') ?? '');
    // Each new offer reports all tracks again.
    if (!info || published.has(info)) return;
    published.add(info);
    const askForWholePicture = () => {
      if (track.header) receiver.sendRtcpPLI(track.header.ssrc).catch(() => {}); // Their line may just have ended.
    };
    onPublish({ info, track, hasSizes: track.rid === SIZE, askForWholePicture });
  };

  return {
    connection,
    announce: ({ cid, type, name, source, muted, width, height, stream }: AddTrackRequest) => {
      const mimeType = type === TrackType.AUDIO ? 'audio/opus' : 'video/VP8';
      const sid = `TR_${newToken()}`;
      const info = new TrackInfo({ sid, type, name, source, muted, width, height, stream, mimeType });
      announced.set(cid, info);
      return info;
    },
    answer: async (sdp: string) => {
      offered = tracksIn(sdp);
      await connection.setRemoteDescription({ type: 'offer', sdp });
      return localDescription(connection, 'answer');
    },
  };
}
