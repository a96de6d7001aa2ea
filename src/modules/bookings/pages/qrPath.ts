export const QR_SIZE = 180;
/** How many modules stay white on every side. */
const MARGIN = 4;

/** The dark modules as one drawing. Each is a little larger than its place, so that no seam shows between two. */
export function qrPath(matrix: boolean[][]) {
  const size = QR_SIZE / (matrix.length + 2 * MARGIN);
  const side = Math.ceil(size);
  const square = (row: number, column: number) =>
    `M${(column + MARGIN) * size} ${(row + MARGIN) * size}h${side}v${side}h-${side}z`;
  return matrix.flatMap((flags, row) => flags.map((isDark, column) => (isDark ? square(row, column) : ''))).join('');
}
