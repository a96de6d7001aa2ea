import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';

import { SealedPage, type SealedPageHandle } from '@/platform/pages/SealedPage';
import { GOLD } from '@/theme/palettes';

import { buildShellHtml } from './editorPage';
import type { Writing } from './writing';

/** The page in which a document is written. */
export function DocRichWebEditor({ writing }: { writing: Writing }) {
  const page = useRef<SealedPageHandle>(null);
  const [html] = useState(() => buildShellHtml(GOLD, 'Start writing…'));
  const { opening, isLoaded } = useStore(writing.store);
  useEffect(() => writing.connect((message) => page.current?.post(message)), [writing]);
  return (
    <View style={styles.page}>
      <SealedPage
        key={opening}
        ref={page}
        title="Document"
        html={html}
        receiver="__docEditor"
        onMessage={writing.hear}
      />
      {!isLoaded && <ActivityIndicator size="large" color={GOLD} style={styles.waiting} />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#ffffff' },
  waiting: { ...StyleSheet.absoluteFill, backgroundColor: '#ffffff' },
});
