import { StyleSheet, Text, View } from 'react-native';

import type { Document } from '@/shared/docs';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';

import { docPreviewLine } from '../docText';

/** The top of a document's first page, white as paper in both appearances. */
export function PagePreview({ doc }: { doc: Document }) {
  const styles = useStyles();
  const preview = docPreviewLine(doc);
  return (
    <View aria-hidden style={styles.strip}>
      <View style={styles.page}>
        <Text numberOfLines={2} style={styles.title}>
          {doc.title}
        </Text>
        {preview !== '' && (
          <Text numberOfLines={3} style={styles.text}>
            {preview}
          </Text>
        )}
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  strip: {
    alignItems: 'center',
    height: 132,
    paddingTop: spacing.lg,
    overflow: 'hidden',
    backgroundColor: c.dark ? c.raised : c.bg,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: c.line,
  },
  page: {
    flex: 1,
    gap: spacing.sm,
    width: '72%',
    paddingHorizontal: spacing.lg,
    paddingTop: spacing.md,
    borderTopLeftRadius: 8,
    borderTopRightRadius: 8,
    backgroundColor: '#ffffff',
  },
  title: { fontSize: 13, lineHeight: 17, fontWeight: '700', textAlign: 'center', color: '#0f172a' },
  text: { fontSize: 11, lineHeight: 16, color: '#334155' },
}));
