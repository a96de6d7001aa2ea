/*
 * Shows the payment providers twice: as cards that open their keys, and as buttons that pick the
 * one for checkout. Both come from PROVIDERS, matched with the gateway's rows, but only connected
 * ones get a button. The card keeps no state: the open provider, the running choice and the errors
 * come from the parent, and taps go back to it.
 */
import type { ShopGateway } from '@/shared/shop';
import { useCalPalette } from '@/theme/appearance.store';
import { ErrorLine } from '@/ui/ErrorLine';
import { OutlineButton } from '@/ui/OutlineButton';
import { Panel } from '@/ui/Panel';
import { Pill } from '@/ui/Pill';

import { CardTitle, Note } from '../kit';
import { ProviderCard } from './ProviderCard';
import { isConnected, nameOf, PROVIDERS, type Provider, rowOf } from './providers';

type Props = {
  gateway: ShopGateway;
  /** The provider whose keys are being typed. */
  open: Provider | null;
  onOpen: (provider: Provider) => void;
  /**
   * The provider whose choice is being saved, which need not be the one whose keys are open.
   */
  choosing?: Provider;
  onChoose: (provider: Provider) => void;
  error: string | null;
  loadError: string | null;
};

/** Which providers the store has an account with, and which one its buyers pay through. */
export function CheckoutCard({ gateway, open, onOpen, choosing, onChoose, error, loadError }: Props) {
  const { note } = useCalPalette().tones;
  // May be missing; the pill then reads "Not chosen" and no button is disabled.
  const chosen = gateway.checkoutProvider;
  // A provider without a row counts as not connected. With Razorpay chosen but only PayPal
  // connected, the pill says Razorpay and the one button offers PayPal.
  const connected = PROVIDERS.filter(({ provider }) => isConnected(rowOf(gateway, provider)));
  return (
    <Panel>
      <CardTitle text="Checkout provider" right={<Pill text={nameOf(chosen)} background={note.bg} color={note.fg} />} />
      {PROVIDERS.map(({ provider, name, blurb }) => (
        <ProviderCard
          key={provider}
          provider={provider}
          name={name}
          blurb={blurb}
          row={rowOf(gateway, provider)}
          selected={open === provider}
          onPress={() => onOpen(provider)}
        />
      ))}
      <Note text="Checkout uses a gateway only where an operator has enabled it for this store’s country." />
      {connected.map(({ provider, name }) => (
        <OutlineButton
          key={provider}
          title={provider === chosen ? `${name} is used at checkout` : `Use ${name} at checkout`}
          busy={choosing === provider && 'Saving…'}
          saves={{ running: choosing === provider, error }}
          done={`${name} is used at checkout`}
          disabled={provider === chosen}
          onPress={() => onChoose(provider)}
        />
      ))}
      <ErrorLine text={error} loadError={loadError} />
    </Panel>
  );
}
