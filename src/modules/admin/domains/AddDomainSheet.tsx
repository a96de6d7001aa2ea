/*
 * Asks for a domain name and adds it on the server. The typed text belongs to the parent and comes
 * back through onChange, so closing the sheet does not lose it.
 */
import { StyleSheet, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { OrgDomain } from '@/shared/admin';
import { spacing } from '@/theme/tokens';
import { PlainField } from '@/ui/forms/PlainField';
import { GoldButton } from '@/ui/GoldButton';
import { useAction } from '@/ui/loading/useAction';
import { OutlineButton } from '@/ui/OutlineButton';

import { FormSheet } from '../kit';

type Props = {
  typed: string;
  onChange: (text: string) => void;
  onClose: () => void;
  onAdded: (domain: OrgDomain) => Promise<unknown>;
};

/** Adds a domain, whose records come next. What is typed stays until it is added. */
export function AddDomainSheet({ typed, onChange, onClose, onAdded }: Props) {
  // Surrounding spaces and capitals are dropped for the request only; the field keeps showing what
  // was typed.
  const name = typed.trim().toLowerCase();
  const add = useAction(
    async () => {
      // A refused request throws here, so the sheet stays open with its text. After a success the
      // sheet closes first, then the text is emptied, and onAdded comes last because the parent
      // opens the records sheet from it.
      const domain = await apiClient.adminAddDomain(name);
      onClose();
      onChange('');
      await onAdded(domain);
    },
    'Could not add the domain.',
    { alert: 'Add domain' },
  );
  // The keyboard's submit key does not pass through the button and its disabled state, so the
  // empty name is checked here too.
  const submitDomain = () => name && add.run();
  return (
    <FormSheet title="Add domain" busy={add.running} onClose={onClose}>
      <PlainField
        accessibilityLabel="Domain"
        placeholder="studio.example"
        autoFocus
        keyboardType="url"
        value={typed}
        onChangeText={onChange}
        onSubmitEditing={submitDomain}
      />
      <View style={styles.buttons}>
        <GoldButton
          title={add.running ? 'Adding…' : 'Add domain'}
          disabled={add.running || !name}
          onPress={submitDomain}
        />
        <OutlineButton title="Cancel" disabled={add.running} onPress={onClose} />
      </View>
    </FormSheet>
  );
}

const styles = StyleSheet.create({ buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.md } });
