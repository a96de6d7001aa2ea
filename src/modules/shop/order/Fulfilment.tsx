import { apiClient } from '@/api/client';
import { goingOnFrom, seenBefore } from '@/api/goesOnFrom';
import { useOutsideRefusal } from '@/session/useRefusal';
import type { ShopOrderPatch } from '@/shared/requests';
import { refundedOf, type ShopOrder } from '@/shared/shop';
import { confirm } from '@/ui/dialogs/dialogs';
import { ErrorLine } from '@/ui/ErrorLine';
import { useForm } from '@/ui/forms/useForm';
import { useUnsaved } from '@/ui/forms/useUnsaved';
import { GoldButton } from '@/ui/GoldButton';
import { useJustChanged } from '@/ui/loading/useJustChanged';
import { OutlineButton } from '@/ui/OutlineButton';
import { Panel } from '@/ui/Panel';

import { TextField } from '../kit';
import { NEXT_ORDER_STEP } from './steps';
import type { OrderActions } from './useOrder';

/** The note that goes with the parcel, and the next step. */
export function Fulfilment({ order, act, isBusy, isDoing, errorOf }: OrderActions & { order: ShopOrder }) {
  const form = useForm({ trackingNote: order.trackingNote ?? '' }, order.id);
  const trackingNote = form.values.trackingNote.trim();
  const refusal = useOutsideRefusal(order.buyer ? [order.buyer.email] : []);
  const isNews = trackingNote !== '' && trackingNote !== order.trackingNote?.trim();
  useUnsaved({ isChanged: isNews, isSaving: isBusy });
  const step = NEXT_ORDER_STEP[order.status];
  const isNewStep = useJustChanged(order.status);

  const seen = { refunded: refundedOf(order.lines) };
  const send = (change: ShopOrderPatch) => async () => {
    let changed = order;
    await form.save(async (typed) => {
      const request = goingOnFrom<ShopOrderPatch>({ ...seenBefore(typed), ...seen }, { ...change });
      changed = (await apiClient.shopPatchOrder(order.id, request)).order;
    });
    return changed;
  };
  /** Asks first, since the buyer gets the note as it stands here. */
  const mayTell = async (action: string) =>
    !order.buyer ||
    confirm({
      title: `Write to ${order.buyer.name}?`,
      message: `This note goes to ${order.buyer.email}: “${trackingNote}”`,
      action,
      harmless: true,
    });
  const saveNote = async () => {
    if (order.status !== 'shipped' || (await mayTell('Send'))) act('note', send({ trackingNote }));
  };
  const advance = async () => {
    if (!step || (step.status === 'shipped' && !(await mayTell(step.label)))) return;
    act('status', send({ status: step.status, trackingNote: step.needsNote || isNews ? trackingNote : undefined }));
  };
  return (
    <Panel>
      <TextField
        label="Tracking note"
        multiline
        maxLength={500}
        editable={!refusal}
        error={refusal}
        value={form.values.trackingNote}
        onChangeText={(text) => form.change({ trackingNote: text })}
      />
      <OutlineButton
        title="Save tracking note"
        busy={isDoing('note') && 'Saving…'}
        saves={{ running: isDoing('note'), error: errorOf('note') }}
        disabled={!isNews || isBusy}
        onPress={saveNote}
      />
      <ErrorLine text={errorOf('note')} />
      {step && (
        <GoldButton
          title={step.label}
          busy={isDoing('status') && 'Saving…'}
          disabled={isBusy || isNewStep || (step.needsNote && !trackingNote)}
          onPress={advance}
        />
      )}
      <ErrorLine text={errorOf('status')} />
    </Panel>
  );
}
