import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import Trash from 'lucide-react-native/icons/trash-2';
import { useState } from 'react';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { MarketingAudience } from '@/shared/marketing';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { confirm } from '@/ui/dialogs/dialogs';
import { useToldAround } from '@/ui/forms/unsavedPart';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { GoldButton } from '@/ui/GoldButton';
import { Heading } from '@/ui/Heading';
import { IconButton } from '@/ui/IconButton';
import { Kicker } from '@/ui/Kicker';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';
import { Panel } from '@/ui/Panel';
import { SideBySide } from '@/ui/SideBySide';

import { grouped } from '../format';
import { Field } from '../kit';
import { SegmentFilter } from './SegmentFilter';

type Props = {
  audience: MarketingAudience;
  /** How many people have not confirmed yet, once that is known. */
  waiting?: number;
  onChanged: () => unknown;
  onDeleted: () => unknown;
};

/** What an audience is called, how large it is and whom of it a campaign reaches. */
export function AudienceHead({ audience, waiting, onChanged, onDeleted }: Props) {
  const styles = useStyles();
  const { danger } = useCalPalette();
  const { id, name, members } = audience;
  const duplicate = useAction(
    async () => {
      await apiClient.duplicateAudience(id);
      await onChanged();
    },
    undefined,
    { alert: 'Could not copy' },
  );
  const remove = useAction(
    async () => {
      const message = `Delete “${name}”? Forms that use it need a new list.`;
      if (!(await confirm({ title: 'Delete audience', message, action: 'Delete' }))) return;
      await apiClient.deleteAudience(audience.id, audience);
      await onDeleted();
    },
    undefined,
    { alert: 'Could not delete' },
  );
  return (
    <Panel>
      <Heading text={name} style={styles.name} />
      <SideBySide>
        <Rename audience={audience} onChanged={onChanged} />
        <OutlineButton
          title="Duplicate"
          of={name}
          icon={Copy}
          saves={duplicate}
          loading={duplicate.running}
          onPress={duplicate.run}
        />
        <IconButton
          framed
          icon={Trash}
          color={danger}
          label={`Delete ${name}`}
          disabled={remove.running}
          onPress={remove.run}
        />
      </SideBySide>
      <View>
        <Kicker text="People" />
        <Text style={styles.figure}>{grouped(members)}</Text>
        {waiting !== undefined && <Text style={styles.note}>{waiting} waiting to confirm</Text>}
      </View>
      <SegmentFilter audience={audience} onChanged={onChanged} />
    </Panel>
  );
}

function Rename({ audience: { id, name }, onChanged }: Pick<Props, 'audience' | 'onChanged'>) {
  const [typed, setTyped] = useState<{ before: string; text: string } | null>(null);
  const isChanged = typed !== null && typed.text !== typed.before;
  useUnsaved({ isChanged });
  useToldAround(isChanged);
  const rename = useAction(
    async (wanted: string, before: string) => {
      await apiClient.renameAudience(id, wanted, before);
      await onChanged();
      setTyped((now) => (now === typed ? null : now && { ...now, before: wanted }));
    },
    undefined,
    { alert: 'Could not rename' },
  );
  if (typed === null)
    return <OutlineButton title="Rename" of={name} onPress={() => setTyped({ before: name, text: name })} />;
  const { before, text } = typed;
  return (
    <View style={{ width: '100%', gap: spacing.sm }}>
      <Field label="Audience name" autoFocus value={text} onChangeText={(now) => setTyped({ before, text: now })} />
      <GoldButton
        icon={Check}
        title="Save name"
        loading={rename.running}
        disabled={text.trim() === ''}
        onPress={() => rename.run(text.trim(), before)}
      />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  name: { ...typography.title, color: c.text },
  figure: { fontSize: 28, fontWeight: '800', color: c.text },
  note: { ...typography.note, color: c.text2 },
}));
