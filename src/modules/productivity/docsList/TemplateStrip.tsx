import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import type { FileTemplate } from '@/shared/suiteFiles';
import { spacing } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { TextLink } from '@/ui/TextLink';

import { useNewFile } from '../useNewFile';
import { TemplateTile } from './TemplateTile';

/** The first templates, and the way to all. */
export function TemplateStrip({ templates }: { templates: FileTemplate[] }) {
  const navigation = useNavigation();
  const create = useNewFile('doc');
  const showAll = () => navigation.setParams({ path: 'docs/templates', label: 'Templates' } as never);
  return (
    <View style={styles.strip}>
      <View style={styles.head}>
        <Kicker text="Start from a template" />
        <TextLink inline title="All templates" onPress={showAll} />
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

const styles = StyleSheet.create({
  strip: { gap: spacing.sm },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    alignItems: 'center',
    gap: spacing.sm,
  },
});
