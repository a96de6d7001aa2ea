import Play from 'lucide-react-native/icons/play';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { apiClient } from '@/api/client';
import type { Presentation } from '@/shared/slides';
import { spacing } from '@/theme/tokens';
import { IconButton } from '@/ui/IconButton';
import { useAction } from '@/ui/useAction';
import { useBrandColor, usePrimaryColor } from '@/ui/useBrandColor';

import { EditorFrame } from '../EditorFrame';
import { STATUS_TEXTS } from '../saving';
import { addSlide, changeText, type TextElement, textElements } from './deck';
import { PresentMode } from './PresentMode';
import { SlideControls } from './SlideControls';
import { SlideStage } from './SlideStage';
import { TextSheet } from './TextSheet';
import { Thumbnails } from './Thumbnails';
import { useSlideFile } from './useSlideFile';
import { useSlideMenu } from './useSlideMenu';

type Props = { file: Presentation; show: (file: Presentation) => void };

export function SlideEditor({ file, show }: Props) {
  const primary = usePrimaryColor();
  const color = useBrandColor();
  const { bottom } = useSafeAreaInsets();
  const presentation = useSlideFile(file, show);
  const { title, deck, status, readOnly, change } = presentation;
  const [chosen, setIndex] = useState(0);
  const [presenting, setPresenting] = useState(false);
  const [edited, setEdited] = useState<TextElement | null>(null);
  const menu = useSlideMenu(presentation, () => setPresenting(true));
  const onStar = useAction(async () => show(await apiClient.starPresentation(file.id, !file.starred)), undefined, {
    alert: 'Error',
  });
  const { slides } = deck;
  const index = Math.max(0, Math.min(chosen, slides.length - 1)); // Slides may go elsewhere.
  const slide = slides[index];

  const edit = () => setEdited((slide && textElements(slide)[0]) ?? null);
  const finish = (text: string) => {
    if (edited && text !== edited.text) change(changeText(deck, index, edited.id, text));
    setEdited(null);
  };
  const add = () => {
    change(addSlide(deck));
    setIndex(slides.length);
  };

  return (
    <EditorFrame
      name="Presentation"
      list="SlidesList"
      title={title.title}
      onTitle={title.change}
      readOnly={readOnly}
      status={status}
      isTrashed={file.isTrashed}
      line={status === 'idle' ? `${Math.min(index + 1, slides.length)} / ${slides.length}` : STATUS_TEXTS[status]}
      starred={file.starred}
      onStar={onStar.run}
      buttons={
        <IconButton icon={Play} label="Present" color={color} disabled={!slide} onPress={() => setPresenting(true)} />
      }
      menu={menu}
    >
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.content, { paddingBottom: bottom + spacing.lg }]}
      >
        <View style={styles.stage}>
          <SlideStage slide={slide} readOnly={readOnly} onEdit={edit} />
        </View>
        <SlideControls
          index={index}
          count={slides.length}
          readOnly={readOnly}
          color={primary}
          onGo={setIndex}
          onAdd={add}
          onEdit={edit}
        />
        <Thumbnails slides={slides} index={index} color={primary} onGo={setIndex} />
      </ScrollView>
      {edited && <TextSheet text={edited.text ?? ''} onDone={finish} onClose={() => setEdited(null)} />}
      {presenting && <PresentMode slides={slides} index={index} onGo={setIndex} onClose={() => setPresenting(false)} />}
    </EditorFrame>
  );
}

const styles = StyleSheet.create({
  content: { gap: spacing.md, paddingTop: spacing.sm },
  stage: { paddingHorizontal: spacing.lg },
});
