import { StyleSheet, Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Heading } from '@/ui/Heading';
import { Meter } from '@/ui/Meter';
import { InView } from '@/ui/page/InView';
import { QuietButton } from '@/ui/QuietButton';

import { ConsentBox } from './ConsentBox';
import { FieldInput } from './FieldInput';
import type { PreviewState } from './usePreview';

/** A page of the form in its theme. */
export function FormBox({ name, preview }: { name: string; preview: PreviewState }) {
  const { line } = useCalPalette();
  const { schema, page, number, isLast, answers, submit } = preview;
  const { theme, settings, pages } = schema;
  const color = theme.text;
  return (
    <View style={[styles.box, { backgroundColor: theme.background, borderColor: line }]}>
      <Heading text={name} style={[styles.name, { color }]} />
      {settings.description !== '' && <Text style={[styles.text, { color }]}>{settings.description}</Text>}
      <InView of={preview.turns}>
        <View style={styles.part}>
          <Text style={[styles.step, { color }]}>
            Step {number} of {pages.length}
          </Text>
          <Meter percent={(100 * number) / pages.length} color={theme.accent} />
          <Heading text={page?.title ?? ''} style={[styles.page, { color }]} />
          {page?.fields.map((field) => (
            <FieldInput
              key={field.id}
              field={field}
              value={answers[field.id]}
              textColor={color}
              onChange={(value) => preview.answer(field.id, value)}
            />
          ))}
          {isLast && settings.requireConsent && (
            <ConsentBox
              label={settings.consentLabel}
              theme={theme}
              value={preview.consent}
              onChange={preview.toggleConsent}
            />
          )}
        </View>
      </InView>
      <View style={styles.ways}>
        <QuietButton color={color} title="Back" disabled={number === 1} onPress={() => preview.turn(-1)} />
        {isLast ? (
          <AccentButton
            compact
            title={submit.running ? 'Sending…' : 'Submit test'}
            disabled={submit.running}
            onPress={submit.run}
          />
        ) : (
          <AccentButton compact title="Next" onPress={() => preview.turn(1)} />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { gap: spacing.lg, padding: spacing.lg, borderWidth: 1, borderRadius: 16 },
  part: { gap: spacing.lg },
  name: typography.title,
  text: { ...typography.text, lineHeight: 21 },
  step: typography.note,
  page: typography.heading,
  ways: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: spacing.md },
});
