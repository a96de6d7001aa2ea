import { createElement, type SVGProps } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

type Drawing = { node: [tag: string, attributes: object][] };
type Props = Omit<SVGProps<SVGSVGElement>, 'style'> & { size?: number; style?: StyleProp<ViewStyle> };

/**
 * An icon as one element and its lines. The set's own component repeats every attribute on each line, and works them
 * out at each drawing.
 */
// metro.config.js puts this in the place of the library's component.
export default function createIcon({ node }: Drawing) {
  const lines = node.map(([tag, attributes]) => createElement(tag, attributes));
  return ({ size = 24, color = 'currentColor', style, ...props }: Props) => (
    <svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke={color}
      strokeWidth={2}
      strokeLinecap="round"
      strokeLinejoin="round"
      aria-hidden
      style={StyleSheet.flatten(style) as object}
      {...props}
    >
      {lines}
    </svg>
  );
}
