import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { ListFrame } from '@/ui/lists/ListFrame';
import { useLoaded } from '@/ui/loading/useLoaded';

import { useNewFile } from '../useNewFile';
import { APPS, type App } from './apps';
import { TemplateRow } from './TemplateRow';

export function TemplatesList({ app }: { app: App }) {
  const styles = useStyles();
  const { kind, templates: ask, noun, hint } = APPS[app];
  const templates = useLoaded(['productivity', app, 'templates'], ask, `Could not load ${noun}s.`);
  const create = useNewFile(kind);
  return (
    <ListFrame
      loaded={templates}
      items={templates.data ?? []}
      header={<View style={styles.head}>{hint !== '' && <Text style={styles.hint}>{hint}</Text>}</View>}
      empty={<Text style={styles.empty}>No templates yet.</Text>}
      renderItem={(template) => (
        <TemplateRow
          template={template}
          action={app === 'Slides' ? 'Use template' : undefined}
          disabled={create.running}
          onPress={() => create.run(template.title, template)}
        />
      )}
    />
  );
}

const useStyles = paletteStyles((c) => ({
  head: { padding: spacing.lg, paddingBottom: 0 },
  hint: { ...typography.text, paddingBottom: spacing.lg, color: c.text2 },
  empty: { ...typography.subtitle, padding: spacing.xxxl, textAlign: 'center', color: c.muted },
}));
