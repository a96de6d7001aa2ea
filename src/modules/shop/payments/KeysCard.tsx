/*
 * Draws the form for one provider's keys, sends them, and shows what came back. The typed keys,
 * the result and the sending live in useKeys; each field reports just its own part through change.
 * A request is made from the keys on every render, and Connect can be pressed only while there is
 * one. Mode and webhook ID are asked for PayPal alone, as requestOf leaves them out for Razorpay.
 */
import { keysGoTo } from '@/platform/keys/keysGoOn';
import { PLATFORM_EMAIL_DOMAIN } from '@/shared/platformDomain';
import type { ShopGateway } from '@/shared/shop';
import { Chip } from '@/ui/Chip';
import { ErrorLine } from '@/ui/ErrorLine';
import { GoldButton } from '@/ui/GoldButton';
import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';
import { SideBySide } from '@/ui/SideBySide';

import { CardTitle, TextField } from '../kit';
import { type Keys, nameOf, type Provider, requestOf, webhookOf } from './providers';
import { Told } from './Told';
import type { useKeys } from './useKeys';

/**
 * Pairs in an array, so the chips stand in this order.
 */
const MODES: [Keys['mode'], string][] = [
  ['sandbox', 'Sandbox'],
  ['live', 'Live'],
];

/**
 * Picked from what the hook returns, so the parent can spread the hook's result into the card and
 * the types can't drift apart.
 */
type Props = Pick<ReturnType<typeof useKeys>, 'keys' | 'change' | 'result' | 'connect' | 'isConnecting' | 'error'> & {
  provider: Provider;
  gateway?: ShopGateway;
};

/** Connects the store's account with a provider. */
export function KeysCard({ provider, gateway, keys, change, result, connect, isConnecting, error }: Props) {
  // Null while a required part is missing, which disables the button; for PayPal that includes the
  // webhook ID.
  const request = requestOf(provider, keys);
  // The result outlives a switch to another provider, so it counts only for the one it came from.
  // Otherwise a refusal by PayPal would show under Razorpay's keys.
  const said = result?.provider === provider ? result : undefined;
  // Rejected keys come back as an answer and not as a failure, so error stays empty and the button
  // has to be told of the refusal too.
  const refusal = said?.authFailed ? 'The payment provider rejected these keys.' : null;
  return (
    <Panel>
      <CardTitle text={`${nameOf(provider)} keys`} />
      <TextField
        key={provider}
        label="Key ID"
        autoCapitalize="none"
        maxLength={200}
        value={keys.keyId}
        onChangeText={(keyId) => change({ keyId })}
        ref={keysGoTo}
      />
      {provider === 'paypal' && (
        <>
          <Kicker text="Mode" />
          <SideBySide label="Mode">
            {MODES.map(([mode, label]) => (
              <Chip key={mode} label={label} selected={keys.mode === mode} onPress={() => change({ mode })} />
            ))}
          </SideBySide>
          <TextField
            label="Webhook ID"
            autoCapitalize="none"
            maxLength={200}
            value={keys.webhookId}
            onChangeText={(webhookId) => change({ webhookId })}
          />
        </>
      )}
      <TextField
        label="Key secret"
        secureTextEntry
        autoComplete="off"
        autoCapitalize="none"
        maxLength={500}
        value={keys.keySecret}
        onChangeText={(keySecret) => change({ keySecret })}
      />
      <Told
        title="Webhook URL"
        text={
          webhookOf(gateway, provider) ??
          `No verified shop hostname yet. The webhook is registered on the shop hostname, not on ${PLATFORM_EMAIL_DOMAIN}.`
        }
      />
      <ErrorLine text={refusal} />
      {said?.webhookSecret && (
        <Told
          title="Webhook secret"
          text={said.webhookSecret}
          isCode
          note="Shown once. Copy it into Razorpay. It will not be shown again."
        />
      )}
      <ErrorLine text={error} />
      <GoldButton
        title="Connect"
        busy={isConnecting && 'Checking…'}
        saves={{ running: isConnecting, error: error ?? refusal }}
        done="Connected"
        disabled={!request}
        onPress={() => request && connect(request)}
      />
    </Panel>
  );
}
