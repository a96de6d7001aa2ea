/*
 * Loads billing, usage and invoices separately and lays them out as cards on one page. Only
 * billing drives the state of the page itself; a failed usage request just leaves its card out,
 * and an invoice error is shown inside the invoice card. A saved contact form passes its answer to
 * billing.show, so the cards get the new overview without asking again.
 */
import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';
import { PageTitle } from '@/ui/page/PageTitle';

import { AdminPage } from '../kit';
import { AccountCard } from './AccountCard';
import { AllowanceCard } from './AllowanceCard';
import { EstimateCard } from './EstimateCard';
import { FeesCard } from './FeesCard';
import { InvoicesCard } from './InvoicesCard';

/** The fees beside the seats. Whoever does not use a product has no card for it. */
async function askUsage() {
  // Each request turns its own failure into null, so Promise.all does not reject and one refused
  // product can't hide the other two.
  const [relay, campaigns, fees] = await Promise.all([
    apiClient.relayAllowance().catch(() => null),
    apiClient.campaignAllowance().catch(() => null),
    apiClient.shopFeesSummary().catch(() => null),
  ]);
  return { allowances: [relay, campaigns].filter((allowance) => allowance !== null), fees };
}

export function AdminBillingScreen() {
  const billing = useLoaded(['admin', 'billing'], apiClient.adminGetBilling, 'Could not load billing.');
  const usage = useLoaded(['admin', 'usage'], askUsage);
  const invoices = useLoaded(['admin', 'invoices'], apiClient.adminListInvoices, 'Could not load the invoices.');
  // Takes the place of billing's own reload in the loaded prop below, so that reloading the page
  // renews all three answers.
  const reload = () => Promise.all([billing.reload(), usage.reload(), invoices.reload()]);
  const overview = billing.data;
  return (
    <AdminPage title="Billing" loaded={{ ...billing, reload }}>
      <PageTitle
        title="Billing"
        lede="Monthly estimate from Core plus each enabled category. Allowances and fees are listed separately."
      />
      {overview && <EstimateCard overview={overview} />}
      {usage.data?.allowances.map((allowance) => (
        <AllowanceCard key={allowance.product} allowance={allowance} />
      ))}
      {usage.data?.fees && <FeesCard fees={usage.data.fees} />}
      {overview?.account && <AccountCard overview={overview} account={overview.account} onSaved={billing.show} />}
      <InvoicesCard invoices={invoices.data} error={invoices.error} />
    </AdminPage>
  );
}
