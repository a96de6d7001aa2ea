import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { WebFrame } from '@/platform/pages/WebFrame';
import { colors } from '@/theme/tokens';

import { bodyToHtmlDocument } from './mailPage';

/** Other people's HTML, or a plain text, on a ground that is light in both appearances. */
export function EmailBody({ body, minHeight = 200 }: { body: string; minHeight?: number }) {
  const [loaded, setLoaded] = useState(false);
  return (
    <View style={[styles.box, { minHeight }]}>
      <WebFrame title="Message body" html={bodyToHtmlDocument(body)} grows onLoad={() => setLoaded(true)} />
      {!loaded && <ActivityIndicator color={colors.muted} style={styles.spinner} />}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flex: 1, overflow: 'hidden', borderRadius: 16, backgroundColor: colors.card },
  spinner: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
