import { StyleSheet, Text, View } from 'react-native';

import type { Slide } from '@/shared/slides';
import { colors, spacing } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { wordsOf } from './deck';
import { STAGE } from './looks';
import { SlideTexts } from './SlideTexts';

type Props = { slide?: Slide; readOnly: boolean; onEdit: () => void };

/** The current slide. A tap changes its first text. */
export function SlideStage({ slide, readOnly, onEdit }: Props) {
  return (
    <Tappable
      label="Slide"
      description={slide && wordsOf(slide)}
      disabled={readOnly || !slide}
      onPress={onEdit}
      style={[styles.stage, slide && { backgroundColor: STAGE.ground(slide) }]}
    >
      <View style={styles.texts}>
        {slide ? <SlideTexts slide={slide} look={STAGE} /> : <Text style={styles.hint}>No slides yet.</Text>}
      </View>
      {!readOnly && slide && (
        <Text style={[styles.hint, { color: STAGE.ink(slide), opacity: 0.6 }]}>
          Tap to edit text · swipe thumbnails to switch slides
        </Text>
      )}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  stage: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 720, // On a wider stage, the letters would look lost.
    aspectRatio: 16 / 9,
    padding: spacing.lg,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: colors.card,
    boxShadow: '0 4px 16px rgba(15,23,42,0.16)',
  },
  texts: { flex: 1, justifyContent: 'center' },
  hint: { fontSize: 11, textAlign: 'center', color: colors.muted },
});
