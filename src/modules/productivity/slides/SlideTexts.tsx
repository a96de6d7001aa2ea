import { Text } from 'react-native';

import type { Slide } from '@/shared/slides';

import { textsOf } from './deck';
import { type Look, textStyle } from './looks';

export const SlideTexts = ({ slide, look }: { slide: Slide; look: Look }) =>
  textsOf(slide)
    .slice(0, look.texts)
    .map((element) => (
      <Text key={element.id} numberOfLines={look.lines} style={textStyle(look, slide, element)}>
        {element.text}
      </Text>
    ));
