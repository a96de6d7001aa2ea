import { Text, View } from 'react-native';

import type { FormRecord } from '@/shared/forms';
import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { useKeptPages } from '@/ui/forms/useKeptForm';

import { missingIn } from './missingIn';
import { type FormsPath, TITLES } from './places';

/**
 * Warns of what people may take for done and is not, beside the buttons that save and publish. Changes on this page are
 * in view, so they are no part of it.
 */
export function Missing({ form, page }: { form: FormRecord; page?: FormsPath }) {
  const { warning } = useCalPalette().tones;
  const unsaved = useKeptPages(form.id).filter((kept) => kept !== page);
  const lines = missingIn(
    form,
    unsaved.map((kept) => TITLES[kept as FormsPath]),
  );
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
