/*
 * Lists the organisation's domains and its custom hostnames, and opens the sheets for adding a
 * domain and for showing its records. All data comes from useDomains: a verified domain or a
 * changed hostname is passed to its update functions, while other domain changes reload
 * everything. Only verified domains are offered for hostnames.
 */
import { useState } from 'react';
import { Text } from 'react-native';

import { useRefusal } from '@/session/useRefusal';
import type { OrgDomain } from '@/shared/admin';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';
import { useKeptForm } from '@/ui/forms/useKeptForm';
import { GoldButton } from '@/ui/GoldButton';
import { PageTitle } from '@/ui/page/PageTitle';

import { AdminPage } from '../kit';
import { AddDomainSheet } from './AddDomainSheet';
import { DomainCard } from './DomainCard';
import { HostnamesCard } from './HostnamesCard';
import { RecordsSheet } from './RecordsSheet';
import { useDomains } from './useDomains';

const NO_DOMAIN = { domain: '' };
/**
 * A primary domain against another gives 0 - 1 = -1 and goes first. Equal ones give 0 and keep
 * their order, as the sort is stable. The list is copied before sorting, because sort would
 * reorder the loaded data in place.
 */
const primaryFirst = (one: OrgDomain, other: OrgDomain) => Number(other.isPrimary) - Number(one.isPrimary);

export function AdminDomainsScreen() {
  const { muted } = useCalPalette();
  const shown = useDomains();
  // The empty lists stand in until the data is there, so the texts and cards below also check
  // shown.data. Without that check, No domains yet would show during loading.
  const { domains, hostnames, modules } = shown.data ?? { domains: [], hostnames: [], modules: [] };
  // The typed name is held here because the sheet is mounted only while isAdding is true and would
  // lose it on closing.
  const { values, change } = useKeptForm('admin/domains/new', NO_DOMAIN);
  const refusal = useRefusal('domains.manage');
  const [isAdding, setAdding] = useState(false);
  /** The domain whose records are shown. */
  const [opened, setOpened] = useState<OrgDomain | null>(null);

  return (
    <AdminPage title="Domains" error={refusal} loaded={shown}>
      <PageTitle
        title="Domains"
        lede="The domains your organization owns and sends mail from, and the branded hostnames that serve its apps."
      />
      <GoldButton title="+  Add domain" disabled={refusal !== null} onPress={() => setAdding(true)} />
      {[...domains].sort(primaryFirst).map((domain) => (
        <DomainCard
          key={domain.id}
          domain={domain}
          onOpenRecords={() => setOpened(domain)}
          onVerified={shown.replaceDomain}
          onChanged={shown.reload}
        />
      ))}
      {shown.data && domains.length === 0 && <Text style={[typography.detail, { color: muted }]}>No domains yet.</Text>}
      {shown.data && (
        <HostnamesCard
          domains={domains.filter(({ verified }) => verified).map(({ domain }) => domain)}
          hostnames={hostnames}
          modules={modules}
          onAdded={shown.addHostname}
          onVerified={shown.replaceHostname}
          onRemoved={shown.dropHostname}
        />
      )}
      {isAdding && (
        <AddDomainSheet
          typed={values.domain}
          onChange={(domain) => change({ domain })}
          onClose={() => setAdding(false)}
          onAdded={async (domain) => {
            // The reload is awaited so that the new domain is in the list before its records open
            // on top. The add sheet has closed itself by then.
            await shown.reload();
            setOpened(domain);
          }}
        />
      )}
      {opened && <RecordsSheet domain={opened} onClose={() => setOpened(null)} />}
    </AdminPage>
  );
}
