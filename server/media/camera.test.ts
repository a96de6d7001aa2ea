import { expect, test, vi } from 'vitest';
import { MediaStreamTrack, RtpHeader, RtpPacket } from 'werift';

import { watch } from './camera';

test('a film shows no picture that builds on one it has missed', () => {
  const track = new MediaStreamTrack({ kind: 'video' });
  const askForWholePicture = vi.fn();
  const shown: string[] = [];
  watch({ track, askForWholePicture }, Date.now, ({ data }) => shown.push(data.toString('hex')));

  // A "10" before the content marks where a picture begins. In a whole picture, the first byte of the content is even.
  const packets: [number: number, payload: string, isEnd: boolean][] = [
    [65533, '10010001', true],
    [65534, '10000001', false],
    [65535, '000002', true],
    [0, '10010003', true],
    [1, '', false],
    [3, '10010004', true],
    [4, '10010005', true],
    [5, '10000006', true],
  ];
  for (const [sequenceNumber, payload, marker] of packets)
    track.onReceiveRtp.execute(new RtpPacket(new RtpHeader({ sequenceNumber, marker }), Buffer.from(payload, 'hex')));
  expect(shown).toEqual(['0000010002', '010003', '000006']);
  expect(askForWholePicture).toHaveBeenCalledTimes(2);
});
