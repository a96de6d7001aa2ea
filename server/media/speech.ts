import { type MediaStreamTrack, RTP_EXTENSION_URI } from 'werift';

/** How loud speech is at least, in decibels below the loudest sound. */
const QUIET = 45;
const PAUSE = 600;

/** Tells when somebody begins to speak, and when they have stopped. */
export function listenTo(track: MediaStreamTrack, onChange: (speaks: boolean) => void) {
  let heardAt = 0;
  let speaks = false;
  track.onReceiveRtp.subscribe((_packet, extensions) => {
    const { level = 127 } = extensions?.[RTP_EXTENSION_URI.audioLevelIndication] ?? {};
    if (level < QUIET) heardAt = Date.now();
    if (speaks === Date.now() - heardAt < PAUSE) return;
    speaks = !speaks;
    onChange(speaks);
  });
}
