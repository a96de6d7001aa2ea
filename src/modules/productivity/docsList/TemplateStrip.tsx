import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { FileTemplate } from '@/shared/suiteFiles';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { Tappable } from '@/ui/Tappable';
import { useNewFile } from '../useNewFile';
import { TemplateTile } from './TemplateTile';

/** The first templates, and the way to all. */
export function TemplateStrip({ templates }: { templates: FileTemplate[] }) {
  const styles = useStyles();
  const navigation = useNavigation();
  const create = useNewFile('doc');
  const showAll = () => navigation.setParams({ path: 'docs/templates', label: 'Templates' } as never);
  return (
    <View style={styles.strip}>
      <View style={styles.head}>
        <Kicker text="Start from a template" />
        <Tappable label="All templates" onPress={showAll} hitSlop={12}>
          <Text style={styles.link}>All templates</Text>
        </Tappable>
      </View>
      {templates.map((template) => (
        <TemplateTile
          key={template.id}
          template={template}
          disabled={create.running}
          onPress={() => create.run(template.title, template)}
        />
      ))}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  strip: { gap: spacing.sm },
  head: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
  link: { ...typography.label, fontWeight: '700', color: c.link },
}));
