import { StyleSheet, type ViewProps } from 'react-native';
// By its full name: the short one leads here.
import LibraryView from 'react-native-web/dist/exports/View/index';

import { isPlain, lookOf } from './plainElement.web';

/** Most views are a box with a style. The library also prepares each for gestures, measures and languages. */
// metro.config.js puts this in the place of the library's.
export default function View(props: ViewProps) {
  if (!isPlain(props)) return <LibraryView {...props} />;
  return <div {...lookOf([box.box$raw, props.style])}>{props.children}</div>;
}

const box = StyleSheet.create({
  // The library makes one rule of a style that is named like this, and lets all others go before it.
  box$raw: {
    position: 'relative',
    zIndex: 0,
    boxSizing: 'border-box',
    display: 'flex',
    flexDirection: 'column',
    flexShrink: 0,
    alignContent: 'flex-start',
    minWidth: 0,
    minHeight: 0,
    borderWidth: 0,
    borderStyle: 'solid',
  },
});
