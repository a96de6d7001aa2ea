import { StyleSheet, View } from 'react-native';

import { apiClient } from '@/api/client';
import { spacing } from '@/theme/tokens';
import { EmptyText } from '@/ui/lists/EmptyText';
import { ListFrame } from '@/ui/lists/ListFrame';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Tappable } from '@/ui/Tappable';
import { TextLink } from '@/ui/TextLink';

import { ItemText, PrimaryButton, RelayScreen } from './kit';
import type { RelayScreenProps } from './routes';

export function RelayTemplateListScreen({ navigation }: RelayScreenProps<'RelayTemplates'>) {
  const loaded = useLoaded(['relay', 'templates'], apiClient.listRelayTemplates, 'Could not load templates');
  const open = (params?: { id: string; duplicate?: boolean }) => navigation.navigate('RelayTemplateEdit', params);
  return (
    <RelayScreen
      page="Templates"
      fills
      footer={
        <View style={styles.footer}>
          <PrimaryButton title="New template" testID="relay-template-new" onPress={() => open()} />
        </View>
      }
    >
      <ListFrame
        loaded={loaded}
        retry="Retry"
        items={loaded.data ?? []}
        renderItem={({ id, name, subject }) => (
          <View style={styles.row}>
            <Tappable label={name} description={[subject]} onPress={() => open({ id })} style={styles.main}>
              <ItemText title={name} subtitle={subject} />
            </Tappable>
            <TextLink title="Copy" label={`Copy ${name}`} onPress={() => open({ id, duplicate: true })} />
          </View>
        )}
        empty={<EmptyText text="No templates yet." />}
      />
    </RelayScreen>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingHorizontal: spacing.lg },
  main: { flex: 1, paddingVertical: spacing.md },
  footer: { padding: spacing.lg },
});
