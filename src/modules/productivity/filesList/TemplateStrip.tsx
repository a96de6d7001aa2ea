import { ScrollView, Text, View } from 'react-native';

import type { FileTemplate } from '@/shared/suiteFiles';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { Tappable } from '@/ui/Tappable';

import { useNewFile } from '../useNewFile';
import { APPS, type App } from './apps';

type Props = { app: App; templates: FileTemplate[]; line: string };

/** The first templates, over a person's own files. */
export function TemplateStrip({ app, templates, line }: Props) {
  const styles = useStyles();
  const create = useNewFile(APPS[app].kind);
  return (
    <View style={styles.strip}>
      <View style={styles.head}>
        <Kicker text="Start from a template" letterSpacing={0.6} />
        <Text style={styles.line}>{line}</Text>
      </View>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.cards}
      >
        {templates.slice(0, 4).map((template) => (
          <Tappable
            key={template.id}
            label={template.title}
            description={[template.description]}
            disabled={create.running}
            onPress={() => create.run(template.title, template)}
            style={styles.card}
          >
            <Text numberOfLines={2} style={styles.title}>
              {template.title}
            </Text>
            <Text numberOfLines={app === 'Slides' ? 2 : 1} style={styles.about}>
              {app === 'Slides' ? template.description : template.category}
            </Text>
          </Tappable>
        ))}
      </ScrollView>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  strip: { gap: spacing.sm, paddingTop: spacing.lg },
  head: { gap: 2, paddingHorizontal: spacing.lg },
  line: { ...typography.note, color: c.text2 },
  cards: { gap: spacing.sm, paddingHorizontal: spacing.lg },
  card: {
    gap: 2,
    width: 168,
    padding: spacing.md,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  title: { ...typography.text, fontWeight: '600', color: c.text },
  about: { ...typography.caption, color: c.text2 },
}));
