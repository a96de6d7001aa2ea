/*
 * Provides the link, the paragraph and the error text of the sign-in and recovery pages. The error
 * is drawn and handed to useAloud by the same component, so a form can keep it in place and pass
 * null while there is nothing to report.
 */
import type { ReactNode } from 'react';
import { Text, type TextProps } from 'react-native';

import { useAloud } from '@/platform/aloud/useAloud';
import { colors, typography } from '@/theme/tokens';
import { usePrimaryColor } from '@/ui/page/useBrandColor';
import { Tappable } from '@/ui/Tappable';

/**
 * Around a line of text 20 high the area to press is 48, while the layout still counts 20.
 */
export function LinkText({ title, onPress }: { title: string; onPress: () => void }) {
  const color = usePrimaryColor();
  return (
    // The link is as high as a thumb needs it, without moving what is around.
    <Tappable label={title} role="link" onPress={onPress} style={{ paddingVertical: 14, marginVertical: -14 }}>
      <Text style={{ ...typography.detail, fontWeight: '600', textAlign: 'center', color }}>{title}</Text>
    </Tappable>
  );
}

export const Paragraph = ({ role, children }: Pick<TextProps, 'role'> & { children: ReactNode }) => (
  <Text role={role} style={{ ...typography.detail, lineHeight: 21, color: colors.muted }}>
    {children}
  </Text>
);

/** An error, or nothing. */
export function ErrorText({ text = null }: { text?: string | null }) {
  // Stands before the test for text because a hook has to run on each render.
  useAloud(text);
  return text ? (
    <Text role="alert" style={{ ...typography.note, lineHeight: 18, color: colors.danger }}>
      {text}
    </Text>
  ) : null;
}
