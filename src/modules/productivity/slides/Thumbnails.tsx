import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, Text } from 'react-native';

import type { Slide } from '@/shared/slides';
import { colors, spacing } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { labelOf } from './deck';
import { STAGE } from './looks';

/** How far the strip scrolls for each thumbnail. The one before the current stays in sight. */
const STEP = 108;

type Props = { slides: Slide[]; index: number; color: string; onGo: (index: number) => void };

export function Thumbnails({ slides, index, color, onGo }: Props) {
  const strip = useRef<ScrollView>(null);
  useEffect(() => strip.current?.scrollTo({ x: (index - 1) * STEP }), [index]);
  return (
    <ScrollView
      ref={strip}
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.thumbnails}
    >
      {slides.map((slide, at) => {
        const label = labelOf(slide, at);
        const isCurrent = at === index;
        return (
          <Tappable
            key={slide.id}
            label={`Slide ${at + 1}: ${label}`}
            aria-selected={isCurrent}
            onPress={() => onGo(at)}
            style={[
              styles.slide,
              { backgroundColor: STAGE.ground(slide) },
              isCurrent && { borderWidth: 2, borderColor: color },
            ]}
          >
            <Text numberOfLines={2} style={[styles.label, { color: STAGE.ink(slide) }]}>
              {label}
            </Text>
          </Tappable>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  thumbnails: { gap: spacing.sm, paddingHorizontal: spacing.lg, paddingVertical: spacing.sm },
  slide: {
    justifyContent: 'center',
    width: 100,
    height: 56,
    padding: 6,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: colors.border,
  },
  label: { fontSize: 10 },
});
