import { use } from 'react';
import { StyleSheet } from 'react-native';
import isInText from 'react-native-web/dist/exports/Text/TextAncestorContext';

/** Whether something is asked for nothing but its style and what it holds, and stands in no text. */
export function isPlain(props: object) {
  for (const name in props) if (name !== 'style' && name !== 'children') return false;
  return !use(isInText);
}

const resolve = StyleSheet as unknown as (styles: unknown[]) => [className: string, style?: object];

export function lookOf(styles: unknown[]) {
  const [className, style] = resolve(styles);
  return { className, style };
}
