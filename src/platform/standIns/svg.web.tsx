import type { ElementType } from 'react';
import { StyleSheet } from 'react-native';

/** A browser's own element, which takes the styles of ours. */
const element =
  (Tag: ElementType) =>
  ({ style, testID, ...props }: { style?: object; testID?: string }) => (
    <Tag style={StyleSheet.flatten(style)} data-testid={testID} {...props} />
  );

// metro.config.js puts these in the place of the library. Whatever else a drawing needs gets a line here.
export const Svg = element('svg');
export const G = element('g');
export const Path = element('path');
export const Rect = element('rect');
export const Circle = element('circle');
export const Ellipse = element('ellipse');
export const Line = element('line');
export const Polyline = element('polyline');
export const Polygon = element('polygon');
