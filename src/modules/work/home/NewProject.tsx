import Plus from 'lucide-react-native/icons/plus';
import { useRef, useState } from 'react';
import { type TextInput, View } from 'react-native';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import type { WorkProject } from '@/shared/projects';
import { spacing } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { ErrorLine } from '@/ui/ErrorLine';
import { PlainField } from '@/ui/forms/PlainField';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useAction } from '@/ui/loading/useAction';
import { Panel } from '@/ui/Panel';

import { renamed } from './projectKey';

/** Starts a project with a name and a key, by which its items are called. */
export function NewProject({ onCreated }: { onCreated: (project: WorkProject) => void }) {
  const [isOpen, setOpen] = useState(false);
  const keyField = useRef<TextInput>(null);
  const form = useForm({ name: '', key: '' });
  useUnsaved(form);
  const { name, key } = form.values;
  const isReady = name.trim() !== '' && key.trim().length >= 2;

  const onCreate = useAction(async () => {
    if (!isReady) return;
    let project: WorkProject | undefined;
    await form.save(async (typed) => {
      const input = { name: name.trim(), key: key.trim().toUpperCase(), methodology: 'scrum' as const };
      project = await apiClient.createProject(requestFrom(typed, () => input));
    });
    if (project) onCreated(project);
  }, 'Create failed');

  if (!isOpen) return <AccentButton compact icon={Plus} title="New project" onPress={() => setOpen(true)} />;
  return (
    <Panel>
      <PlainField
        autoFocus
        accessibilityLabel="New project name"
        placeholder="New project name"
        autoCapitalize="sentences"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => keyField.current?.focus()}
        value={name}
        onChangeText={(text) => form.change((before) => renamed(before, text))}
      />
      <View style={{ flexDirection: 'row', gap: spacing.md }}>
        <View style={{ flex: 1 }}>
          <PlainField
            ref={keyField}
            accessibilityLabel="Project key"
            placeholder="KEY"
            autoCapitalize="characters"
            autoCorrect={false}
            maxLength={10}
            style={{ textAlign: 'center' }}
            onSubmitEditing={onCreate.run}
            value={key}
            onChangeText={(text) => form.change({ key: text })}
          />
        </View>
        <AccentButton compact title="Create" disabled={!isReady} loading={onCreate.running} onPress={onCreate.run} />
      </View>
      <ErrorLine text={onCreate.error} />
    </Panel>
  );
}
