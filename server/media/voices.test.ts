import { createDecoder, createEncoder } from 'libopus-wasm';
import { expect, test } from 'vitest';
import { MediaStreamTrack, RtpHeader, RtpPacket } from 'werift';

import { mixVoices, SLICE } from './voices';

test('a recording holds the voices of everybody in a large meeting', async () => {
  const mixer = await mixVoices(() => 0);
  const tone = Int16Array.from({ length: 1920 }, (_, i) => 1000 * Math.sin(i / 20));
  const voices = await Promise.all(
    Array.from({ length: 12 }, async () => {
      const track = new MediaStreamTrack({ kind: 'audio' });
      return { track, hush: mixer.add(track), encoder: await createEncoder() };
    }),
  );
  const heard = await createDecoder();
  let loudest = 0;
  for (let slice = 0; slice < 10; slice++) {
    for (const { track, encoder } of voices)
      track.onReceiveRtp.execute(
        new RtpPacket(new RtpHeader({ timestamp: slice * SLICE * 48 }), Buffer.from(encoder.encode(tone))),
      );
    await Promise.resolve();
    loudest = Math.max(...heard.decode(mixer.take(slice)));
  }
  for (const { hush } of voices) hush();
  mixer.close();
  expect(loudest).toBeGreaterThan(9000);
});
