import { expect, test } from 'vitest';

import { bpsLabel, complaintScale, poolLabel, share, splitTags, statusLabel } from './format';

test('states have words, and unknown ones stay', () => {
  expect(['APPROVED', 'Bounce', 'Archived', 'constructor'].map(statusLabel)).toEqual([
    'Ready to send',
    'Bounced',
    'Archived',
    'constructor',
  ]);
  expect(['warming', 'Warming'].map(poolLabel)).toEqual(['Dedicated address warming up', 'Warming']);
  expect([10, 125].map(bpsLabel)).toEqual(['0.10%', '1.25%']);
});

test.each([
  [5, 10, 37.04, 74.07],
  [30, 10, 74.07, 24.69],
  [null, 10, 0, 74.07],
  [null, 0, 0, 0],
])('%s of %s basis points fill %s per cent, with the line at %s', (complaintBps, ceilingBps, fill, mark) => {
  const scale = complaintScale({ complaintBps, ceilingBps });
  expect([scale.fill, scale.mark].map((value) => Number(value.toFixed(2)))).toEqual([fill, mark]);
});

test('a meter is never fuller than full, and an allowance of nothing is empty', () => {
  expect([share(1200, 1000), share(5, 0), share(1, 4)]).toEqual([100, 0, 25]);
  expect(splitTags(' vip, ,tasting ,')).toEqual(['vip', 'tasting']);
});
