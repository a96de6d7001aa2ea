import { View } from 'react-native';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import { sayAloud } from '@/platform/aloud/sayAloud';
import { choicesKeys } from '@/platform/keys/arrowKeys';
import { PORTAL_ACCESS_MODES, type PortalAccess } from '@/shared/portal';
import { spacing } from '@/theme/tokens';
import { useKeptForm } from '@/ui/forms/useKeptForm';
import { useAction } from '@/ui/loading/useAction';

import { ChoiceWord } from '../ChoiceWord';
import { PortalButton, PortalError, PortalField, PortalSheet } from '../kit';
import { asAddress, slugify } from './slugify';

type NewPortal = { name: string; slug: string; accessMode: PortalAccess };

const EMPTY: NewPortal = { name: '', slug: '', accessMode: 'public' };

/** The form for a new portal. A closed sheet opens again as it was. */
export const useNewPortal = () => useKeptForm('portal/hubs/new', EMPTY);

type Props = {
  form: ReturnType<typeof useNewPortal>;
  onClose: () => void;
  onCreated: (id: string) => unknown;
};

export function NewPortalSheet({ form, onClose, onCreated }: Props) {
  const { name, slug, accessMode } = form.values;
  // The address follows the name until somebody types one of their own.
  const rename = (typed: string) =>
    form.change((before) => ({
      name: typed,
      ...((before.slug === '' || before.slug === slugify(before.name)) && { slug: slugify(typed) }),
    }));

  const create = useAction(async () => {
    const input = { name: name.trim(), slug: asAddress(slug || name), accessMode };
    const { id } = await apiClient.portalCreate(requestFrom(form.values, () => input));
    sayAloud('Created');
    form.change({ name: '', slug: '' });
    await onCreated(id);
  }, 'The portal was not created.');

  return (
    <PortalSheet title="New portal" busy={create.running} onClose={onClose}>
      <PortalField label="Name" value={name} onChangeText={rename} />
      <PortalField
        label="Address"
        placeholder="docs"
        value={slug}
        onChangeText={(typed) => form.change({ slug: typed })}
      />
      <View
        role="radiogroup"
        accessibilityLabel="Access"
        {...choicesKeys(1)}
        style={{ flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.xl }}
      >
        {PORTAL_ACCESS_MODES.map((mode) => (
          <ChoiceWord
            key={mode}
            role="radio"
            text={mode}
            chosen={mode === accessMode}
            onPress={() => form.change({ accessMode: mode })}
          />
        ))}
      </View>
      <PortalError text={create.error} />
      <PortalButton
        title="Create"
        busy={create.running && 'Creating…'}
        disabled={name.trim() === ''}
        onPress={create.run}
      />
    </PortalSheet>
  );
}
