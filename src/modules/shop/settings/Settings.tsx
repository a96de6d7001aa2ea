import { apiClient } from '@/api/client';
import type { ShopPolicies, ShopTaxSettings } from '@/shared/shop';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { useLoaded } from '@/ui/loading/useLoaded';
import { PageTitle } from '@/ui/page/PageTitle';

import { useExponents } from '../useExponents';
import { Waiting } from '../Waiting';
import { PoliciesCard } from './PoliciesCard';
import { TaxCard } from './TaxCard';
import { taxesOf } from './taxes';

const NONE: ShopPolicies = { shippingPolicy: '', returnPolicy: '' };

/** What the saved settings mean for buyers, whatever is typed below. */
const taxNote = (tax?: ShopTaxSettings) =>
  tax?.priceMode === 'exclusive'
    ? 'Tax counts in what buyers pay.'
    : tax
      ? 'Tax is shown to buyers for display only.'
      : '';

async function askSettings() {
  const [policies, tax] = await Promise.all([apiClient.shopPolicies(), apiClient.shopTax()]);
  return { policies, tax };
}

/** The store's policies and taxes. Nothing can be saved over settings that have not loaded. */
export function Settings({ currency }: { currency: string }) {
  const exponent = useExponents()(currency);
  const loaded = useLoaded(['shop', 'settings'], askSettings, 'Store settings could not be loaded.');
  const { data, error, show } = loaded;
  const isLoaded = data !== undefined;
  const policies = useForm(data?.policies ?? NONE, 'policies');
  const taxes = useForm(taxesOf(data?.tax), 'taxes');
  useUnsaved({
    isChanged: policies.isChanged || taxes.isChanged,
    isSaving: policies.isSaving || taxes.isSaving,
  });
  const showPolicies = (saved: ShopPolicies) => show((last) => last && { ...last, policies: saved });
  const showTax = (saved: ShopTaxSettings) => show((last) => last && { ...last, tax: saved });
  return (
    <>
      <PageTitle title="Store settings" lede={`Policies are required to publish. ${taxNote(data?.tax)}`} />
      {loaded.loading ? (
        <Waiting {...loaded} />
      ) : (
        <>
          <PoliciesCard form={policies} isLoaded={isLoaded} error={error} onSaved={showPolicies} />
          <TaxCard form={taxes} isLoaded={isLoaded} currency={currency} exponent={exponent} onSaved={showTax} />
        </>
      )}
    </>
  );
}
