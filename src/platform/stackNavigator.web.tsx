import { createNavigatorFactory, StackRouter, useNavigationBuilder } from '@react-navigation/native';
import type { NativeStackNavigatorProps } from '@react-navigation/native-stack';
import { StyleSheet } from 'react-native';

import { Layer } from './Layer.web';

/** Screens on top of each other, without the headers and transitions that only phones have. */
function StackNavigator(props: NativeStackNavigatorProps) {
  const { state, descriptors, render } = useNavigationBuilder(StackRouter, props);
  const lowestInView = state.routes.findLastIndex(
    ({ key }) => descriptors[key]?.options.presentation !== 'transparentModal',
  );
  return render(
    state.routes.map(({ key }, index) => (
      <Layer
        key={key}
        name={descriptors[key]?.options.title}
        isInFront={index === state.index}
        style={[StyleSheet.absoluteFill, index < lowestInView && { display: 'none' }]}
      >
        {descriptors[key]?.render()}
      </Layer>
    )),
  );
}

// metro.config.js puts this in the place of the library.
export const createNativeStackNavigator = createNavigatorFactory(StackNavigator);
