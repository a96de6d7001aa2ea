import { expect, test } from 'vitest';

import { qrMatrix } from './qr';

test('a QR code comes without a margin: its corner pattern begins at once', () => {
  const matrix = qrMatrix('https://wickford.test/book');
  expect(matrix.every((row) => row.length === matrix.length)).toBe(true);
  expect(matrix[0]?.slice(0, 8).map(Number)).toEqual([1, 1, 1, 1, 1, 1, 1, 0]);
});
