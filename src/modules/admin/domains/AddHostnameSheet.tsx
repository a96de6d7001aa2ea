/*
 * Builds a custom hostname from a prefix, one of the given domains and an app, and adds it on the
 * server. The address belongs to the parent, and every field or chip reports just its own change
 * through onChange. A site also needs a website and a shop needs the store's id, so both are
 * looked up when the sheet opens, whatever app is chosen. On saving, readAddress either gives the
 * request or the words of an alert.
 */
import { Text } from 'react-native';

import { apiClient } from '@/api/client';
import { requestFrom } from '@/api/goesOnFrom';
import type { CustomHostname, MappableModule } from '@/shared/admin';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Chip } from '@/ui/Chip';
import { alert } from '@/ui/dialogs/dialogs';
import { LabeledField } from '@/ui/forms/LabeledField';
import { GoldButton } from '@/ui/GoldButton';
import { useAction } from '@/ui/loading/useAction';
import { useLoaded } from '@/ui/loading/useLoaded';
import { OutlineButton } from '@/ui/OutlineButton';
import { SideBySide } from '@/ui/SideBySide';

import { FieldLabel, FormSheet } from '../kit';
import { type Address, hostnameOf, readAddress } from './address';

type Props = {
  address: Address;
  domains: string[];
  modules: MappableModule[];
  onChange: (fields: Partial<Address>) => void;
  onAdded: (hostname: CustomHostname) => void;
  onClose: () => void;
};

/**
 * A failed request gives an empty list, so the sheet still works for the other apps.
 */
const askWebsites = () =>
  apiClient.listWebsites().then(
    ({ websites }) => websites,
    () => [],
  );
/**
 * An empty text means that no store was found or the request failed, while undefined in the sheet
 * means that no answer is there yet. The note about creating a store appears for the empty text
 * only, so it doesn't flash up during loading.
 */
const askStore = () =>
  apiClient.getShop().then(
    ({ store }) => store?.id ?? '',
    () => '',
  );

/** Serves an app under an address of the organisation's own. */
export function AddHostnameSheet({ address, domains, modules, onChange, onAdded, onClose }: Props) {
  const styles = useStyles();
  const { prefix, domain, moduleKey, websiteId } = address;
  const { data: websites } = useLoaded(['admin', 'websites'], askWebsites);
  const { data: storeId } = useLoaded(['admin', 'store'], askStore);

  const add = useAction(
    async () => {
      // The store may have been created since the sheet was opened, or its answer may still be on its way.
      const request = readAddress(address, moduleKey === 'shop' ? storeId || (await askStore()) : undefined);
      // An array holds the arguments for alert. Returning here sends nothing and leaves the sheet
      // open, with its fields as they were.
      if (Array.isArray(request)) return alert(...request);
      // The request is already read at this point, so the reader given to requestFrom ignores its
      // input and returns it.
      onAdded(await apiClient.adminAddCustomHostname(requestFrom(address, () => request)));
      // Only the prefix is emptied. Domain, app and website stay chosen in the parent for the next
      // address. A refused request throws before this, so the prefix survives it.
      onChange({ prefix: '' });
      onClose();
    },
    'Could not add the hostname.',
    { alert: 'Add custom URL' },
  );

  // The preview comes from the same address that is sent, and is hidden as long as hostnameOf
  // gives an empty text.
  return (
    <FormSheet title="Add custom URL" busy={add.running} onClose={onClose}>
      <LabeledField
        label="Prefix"
        placeholder="mail"
        value={prefix}
        onChangeText={(text) => onChange({ prefix: text })}
      />
      <FieldLabel text="Domain">
        <SideBySide>
          {domains.map((name) => (
            <Chip key={name} label={name} selected={name === domain} onPress={() => onChange({ domain: name })} />
          ))}
        </SideBySide>
      </FieldLabel>
      <FieldLabel text="App">
        <SideBySide>
          {modules.map(({ key, label }) => (
            <Chip key={key} label={label} selected={key === moduleKey} onPress={() => onChange({ moduleKey: key })} />
          ))}
        </SideBySide>
      </FieldLabel>
      {moduleKey === 'site' && (
        <FieldLabel text="Website">
          <SideBySide>
            {websites?.map(({ id, name }) => (
              <Chip key={id} label={name} selected={id === websiteId} onPress={() => onChange({ websiteId: id })} />
            ))}
          </SideBySide>
          {websites?.length === 0 && <Text style={styles.note}>Create a website in Site Builder first.</Text>}
        </FieldLabel>
      )}
      {moduleKey === 'shop' && storeId === '' && (
        <Text style={styles.note}>Create a Marketplace store before mapping a hostname.</Text>
      )}
      {hostnameOf(address) !== '' && <Text style={styles.preview}>{hostnameOf(address)}</Text>}
      <SideBySide>
        <GoldButton title={add.running ? 'Adding…' : 'Add custom URL'} disabled={add.running} onPress={add.run} />
        <OutlineButton title="Cancel" disabled={add.running} onPress={onClose} />
      </SideBySide>
    </FormSheet>
  );
}

const useStyles = paletteStyles((c) => ({
  note: { ...typography.detail, color: c.muted },
  preview: { ...typography.text, fontWeight: '700', color: c.text },
}));
