import { StyleSheet } from 'react-native';

import { mix } from '@/theme/colorMath';
import { colors } from '@/theme/tokens';

import { CELL } from './gridSize';

const PADDING = 6;
const SIZE = 14;
const box = {
  justifyContent: 'center',
  width: CELL.width,
  height: CELL.height,
  borderRightWidth: 1,
  borderBottomWidth: 1,
  borderColor: colors.border,
} as const;

export const cellStyles = StyleSheet.create({
  cell: { ...box, paddingHorizontal: PADDING },
  text: { fontSize: SIZE, color: colors.text },
  /** Numbers are aligned by their last digit. */
  number: { textAlign: 'right' },
  /** A column's letter or a row's number. */
  head: { ...box, backgroundColor: colors.background },
  headText: { textAlign: 'center', fontSize: 12, fontWeight: '600', color: colors.muted },
});

/** The head of the row or column in which the selected cell lies. */
export const currentHead = (color: string) => ({ backgroundColor: mix(colors.background, color, 0.13) });

/**
 * A number as a cell shows it: "12", "-3.5", "£1,250.50", "(90 €)", "CHF 5", "5%", "1.2e+21". A star says that it was
 * kept from a file.
 */
const NUMBER = /^[-+(]?([$€£¥₹]|[A-Z]{3})? ?\d[\d,.]*(e[-+]\d+)?( ?[%$€£¥₹]| [A-Z]{3})?\)?\*?$/;

/** The width of the widest digit, for each point of a letter's height. */
const DIGIT = 0.62;

/** The smallest size that people can read. */
const LEAST_SIZE = 8;

/**
 * The style of a cell. Numbers stand at the right, and long ones are written smaller: without its last digits, a number
 * would be another one. What is longer still, such as the number of an account, is cut as a text is.
 */
export function lookOf(text: string, fontScale: number) {
  if (!NUMBER.test(text)) return undefined;
  const shown = Math.floor((CELL.width - 2 * PADDING) / (text.length * DIGIT));
  if (shown < LEAST_SIZE) return undefined;
  return shown < SIZE * fontScale ? [cellStyles.number, { fontSize: shown / fontScale }] : cellStyles.number;
}
