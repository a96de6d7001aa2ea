import { StyleSheet, type TextProps } from 'react-native';
// By its full name: the short one leads here.
import LibraryText from 'react-native-web/dist/exports/Text/index';

import { isPlain, lookOf } from './plainElement.web';

/** Most texts are words with a style. The library also prepares each for gestures, measures and texts within it. */
// metro.config.js puts this in the place of the library's.
export default function Text({ numberOfLines, ellipsizeMode, ...props }: TextProps) {
  const { style, children } = props;
  const isWords = typeof children === 'string' || typeof children === 'number';
  if (!isWords || (numberOfLines ?? 1) !== 1 || !isPlain(props))
    return <LibraryText numberOfLines={numberOfLines} {...props} />;
  return (
    <div
      dir="auto"
      {...lookOf([text.text$raw, numberOfLines && text.line, ellipsizeMode === 'clip' && text.clipped, style])}
    >
      {children}
    </div>
  );
}

const text = StyleSheet.create({
  text$raw: {
    position: 'relative',
    boxSizing: 'border-box',
    borderWidth: 0,
    borderStyle: 'solid',
    color: 'black',
    fontFamily: 'System',
    fontSize: 14,
    textAlign: 'start' as 'left',
    whiteSpace: 'pre-wrap',
    overflowWrap: 'break-word',
  } as object,
  line: {
    maxWidth: '100%',
    overflow: 'hidden',
    textOverflow: 'ellipsis',
    whiteSpace: 'nowrap',
    overflowWrap: 'normal',
  } as object,
  clipped: { textOverflow: 'clip' } as object,
});
