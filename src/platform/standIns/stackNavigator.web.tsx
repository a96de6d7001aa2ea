import { createNavigatorFactory, StackRouter, useNavigationBuilder } from '@react-navigation/native';
import type { NativeStackNavigatorProps } from '@react-navigation/native-stack';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { Layer } from './Layer.web';

/** Screens on top of each other, without the headers and transitions that only phones have. */
function StackNavigator(props: NativeStackNavigatorProps) {
  const { state, descriptors, render } = useNavigationBuilder(StackRouter, props);
  const lowestInView = state.routes.findLastIndex(
    ({ key }) => descriptors[key]?.options.presentation !== 'transparentModal',
  );
  // Moving a page with a frame, such as the one in which a document is written, makes the browser load it anew. So a
  // screen that comes to the front again stays where it stands among the others.
  const [places] = useState(() => new Map<string, number>());
  useLayoutEffect(() => {
    for (const { key } of state.routes) if (!places.has(key)) places.set(key, places.size);
  }, [places, state.routes]);
  const placeOf = (key: string) => places.get(key) ?? places.size;
  const screens = state.routes.map(({ key }, index) => ({ key, index }));
  return render(
    screens
      .sort((one, other) => placeOf(one.key) - placeOf(other.key))
      .map(({ key, index }) => (
        <Layer
          key={key}
          name={descriptors[key]?.options.title}
          isInFront={index === state.index}
          style={[StyleSheet.absoluteFill, { zIndex: index }, index < lowestInView && { display: 'none' }]}
        >
          {descriptors[key]?.render()}
        </Layer>
      )),
  );
}

export const createNativeStackNavigator = createNavigatorFactory(StackNavigator);
