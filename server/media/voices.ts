import { createDecoder, createEncoder, type OpusDecoderHandle } from 'libopus-wasm';
import type { MediaStreamTrack } from 'werift';

/** The length of a slice of sound, in milliseconds, as every client sends it. */
export const SLICE = 20;

const RATE = 48_000;
const CHANNELS = 2;
const SAMPLES = (RATE * SLICE) / 1000;
const LOUDEST = 2 ** 15 - 1;

/** The samples of a packet. What cannot be decoded is silence. */
function decode(decoder: OpusDecoderHandle, payload: Buffer): Int16Array {
  try {
    return decoder.decode(payload);
  } catch {
    return new Int16Array();
  }
}

/** Mixes what people say, slice by slice. */
export async function mixVoices(now: () => number) {
  const sums = new Map<number, Int32Array>();
  const encoder = await createEncoder({ sampleRate: RATE, channels: CHANNELS });
  let taken = -1;

  return {
    /** Adds a voice to the mix until the function that it gives is called. */
    add: (track: MediaStreamTrack) => {
      const coming = createDecoder({ sampleRate: RATE, channels: CHANNELS });
      let anchor: { slice: number; timestamp: number } | undefined;
      const { unSubscribe } = track.onReceiveRtp.subscribe(async ({ header: { timestamp }, payload }) => {
        const sliceOf = (from: typeof anchor) =>
          from ? from.slice + Math.round(((timestamp - from.timestamp) >>> 0) / SAMPLES) : -1;
        // The first packet tells when a voice begins. Where the sender's clock has fallen behind ours, it begins anew.
        if (sliceOf(anchor) <= taken) anchor = { slice: Math.floor(now() / SLICE), timestamp };
        const slice = sliceOf(anchor);
        const sound = decode(await coming, payload);
        const sum = sums.get(slice) ?? new Int32Array(SAMPLES * CHANNELS);
        sums.set(
          slice,
          sum.map((sample, i) => sample + (sound[i] ?? 0)),
        );
      });
      return () => {
        unSubscribe();
        void coming.then((decoder) => decoder.free());
      };
    },
    /** The sound of everybody in this slice. A packet that arrives later is lost. */
    take: (slice: number): Buffer => {
      const sum = sums.get(slice) ?? new Int32Array(SAMPLES * CHANNELS);
      sums.delete(slice);
      taken = slice;
      return Buffer.from(
        encoder.encode(Int16Array.from(sum, (sample) => Math.max(-LOUDEST, Math.min(LOUDEST, sample)))),
      );
    },
    close: () => encoder.free(),
  };
}
