import { Text, View } from 'react-native';

import type { FormRecord } from '@/shared/forms';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';

import { missingIn } from './missingIn';

/** What people may take for done and is not, beside the buttons that save and publish. */
export function Missing({ form }: { form: FormRecord }) {
  const { warning } = useCalPalette().tones;
  const lines = missingIn(form);
  if (lines.length === 0) return null;
  return (
    <View role="status" style={{ gap: spacing.xs, padding: spacing.md, borderRadius: 12, backgroundColor: warning.bg }}>
      {lines.map((line) => (
        <Text key={line} style={{ ...typography.detail, lineHeight: 20, color: warning.fg }}>
          {line}
        </Text>
      ))}
    </View>
  );
}
