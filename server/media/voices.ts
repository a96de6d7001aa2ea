import OpusScript from 'opusscript';
import type { MediaStreamTrack } from 'werift';

/** Milliseconds. Every client sends its sound in packets of this length. */
export const SLICE = 20;

const RATE = 48_000;
const CHANNELS = 2;
const SAMPLES = (RATE * SLICE) / 1000;

/** What cannot be decoded is silence. */
function decode(decoder: OpusScript, payload: Buffer): Buffer {
  try {
    return decoder.decode(payload);
  } catch {
    return Buffer.alloc(0);
  }
}

/** Adds up what people say, slice by slice. */
export function mixVoices(now: () => number) {
  const sums = new Map<number, Int32Array>();
  const encoder = new OpusScript(RATE, CHANNELS);
  let taken = -1;

  return {
    /** Adds a voice to the mix until the function that it gives is called. */
    add: (track: MediaStreamTrack) => {
      const decoder = new OpusScript(RATE, CHANNELS);
      let anchor: { slice: number; timestamp: number } | undefined;
      const { unSubscribe } = track.onReceiveRtp.subscribe(({ header: { timestamp }, payload }) => {
        const sliceOf = (from: typeof anchor) =>
          from ? from.slice + Math.round(((timestamp - from.timestamp) >>> 0) / SAMPLES) : -1;
        // The first packet tells when a voice begins. Its clock may run slower than ours, and then it begins anew.
        if (sliceOf(anchor) <= taken) anchor = { slice: Math.floor(now() / SLICE), timestamp };
        const slice = sliceOf(anchor);
        const sum = sums.get(slice) ?? new Int32Array(SAMPLES * CHANNELS);
        const sound = decode(decoder, payload);
        for (let i = 0; i < Math.min(sum.length, sound.length / 2); i++)
          sum[i] = (sum[i] ?? 0) + sound.readInt16LE(2 * i);
        sums.set(slice, sum);
      });
      return () => {
        unSubscribe();
        decoder.delete();
      };
    },
    /** The sound of everybody in this slice. What arrives for it later is lost. */
    take: (slice: number): Buffer => {
      const sum = sums.get(slice) ?? new Int32Array(SAMPLES * CHANNELS);
      sums.delete(slice);
      taken = slice;
      const loudest = 2 ** 15 - 1;
      const mixed = Int16Array.from(sum, (sample) => Math.max(-loudest, Math.min(loudest, sample)));
      return encoder.encode(Buffer.from(mixed.buffer), SAMPLES);
    },
    close: () => encoder.delete(),
  };
}
