import Check from 'lucide-react-native/icons/check';
import Plus from 'lucide-react-native/icons/plus';
import { useState } from 'react';

import { apiClient } from '@/api/client';
import { useUnsavedText, withoutSent } from '@/ui/forms/useTypedText';
import { GoldButton } from '@/ui/GoldButton';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { Panel } from '@/ui/Panel';
import { SideBySide } from '@/ui/SideBySide';

import { Field } from '../kit';

export function NewAudience({ onCreated }: { onCreated: (id: string) => Promise<unknown> }) {
  const [name, setName] = useUnsavedText('new audience');
  const [isWanted, setWanted] = useState(false);
  const close = () => {
    setWanted(false);
    setName('');
  };
  const create = useAction(
    async (wanted: string) => {
      const { id } = await apiClient.createAudience(wanted);
      setWanted(false);
      setName(withoutSent(name));
      await onCreated(id);
    },
    undefined,
    { alert: 'Could not create' },
  );
  return (
    <>
      <GoldButton title="New audience" icon={Plus} onPress={() => setWanted(true)} />
      {(isWanted || name !== '') && (
        <Panel>
          <Field
            label="Audience name"
            placeholder="Saturday list"
            testID="audience-name"
            autoFocus
            value={name}
            onChangeText={setName}
          />
          <SideBySide>
            <GoldButton
              icon={Check}
              title="Create audience"
              testID="audience-create"
              loading={create.running}
              disabled={name.trim() === ''}
              onPress={() => create.run(name.trim())}
            />
            <OutlineButton title="Cancel" onPress={close} />
          </SideBySide>
        </Panel>
      )}
    </>
  );
}
