import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { useCancelSignedOrder } from '@/execution/cancelling/useCancelSignedOrder';
import { assertMarginReady } from '@/execution/order/assertMarginReady';
import { noteCancelledHere } from '@/execution/order/ownOrderAcks';
import { assertTicketFree } from '@/execution/order/resolveTicketIntent';
import { useSubmitSignedOrder } from '@/execution/order/useSubmitSignedOrder';
import { readOrderEnd } from '@/execution/outcome/orderEnd';
import { useOrderSession } from '@/execution/permission/useOrderSession';
import { orderRoad } from '@/execution/posting/orderRoad';
import { venueNowMs } from '@/execution/posting/venueClock';
import { isSameSession } from '@/execution/session/orderOwner';
import { splitSymbol } from '@/lib/priceFormat';
import { dexOf, hlCoin } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';
import { tell } from '@/platform/dialogs';
import { useAction } from '@/ui/controls/useAction';
import { useStableCallback } from '@/ui/useStableCallback';
import { useHlBboRef } from '@/venue/book/useHlBboRef';
import type { VenueOpenOrder } from '@/venue/orders/orderReads';
import { userAccount } from '@/venue/userAccount';
import { bestPricesOf } from '../placing/crossChoice';
import { readOpenSize } from '../placing/readOpenSize';
import { tellTpslWarning } from '../placing/tellTpslWarning';
import { useSetUp } from '../placing/useSetUp';
import type { SettingsGate } from '../settings/settingsGate';
import type { Say } from '../toast/createTerminalToast';
import { sayAbout, tapName } from '../toast/sayAbout';
import { editOrder, type EditOutcome, type OrderEdit } from './editOrder';
import { forgetReplacedOrder, persistReplacedOrder, type ReplacedOrder } from './replacedOrders';
import { watchReplacedOrder } from './watchReplacedOrders';

/** A resting order, as a list names it. */
export interface EditedOrder {
  symbol: string;
  venueOrderId: string;
  isBuy: boolean;
}

/** Why the order was not changed, and what is left of it where that is something else than before. */
export interface EditRefusal {
  text: string;
  order?: VenueOpenOrder | null;
}

interface OrderEditOptions {
  gate: SettingsGate;
  /** These are gone, whatever lists still say. */
  onCancelled: (oids: readonly number[]) => void;
  say: Say;
}

/** Which order is being edited, and the change of it. */
export function useOrderEdit({ gate, onCancelled, ...options }: OrderEditOptions) {
  const { t } = useTranslation('qel');
  const { walletAddress } = useAuth();
  const openSession = useOrderSession();
  const setUp = useSetUp();
  const { mutateAsync: cancel } = useCancelSignedOrder();
  const { mutateAsync: submit } = useSubmitSignedOrder();
  const [edited, setEdited] = useState<EditedOrder | null>(null);
  const [refusal, setRefusal] = useState<EditRefusal | null>(null);
  const [runningId, setRunningId] = useState<string | null>(null);
  const best = useHlBboRef(edited ? hlCoin(edited.symbol) : '');

  const open = (order: EditedOrder | null) => {
    setRefusal(null);
    setEdited(order);
  };
  const isShown = useStableCallback((order: EditedOrder) => edited === order);

  /** Resolves once its user knows. */
  async function show(order: EditedOrder, outcome: EditOutcome): Promise<void> {
    if (outcome.kind === 'none') return;
    const say = sayAbout(options.say, t('terminal.edit'), order.symbol);
    if (outcome.kind === 'refused') {
      if (isShown(order)) setRefusal(outcome);
      else say('err', outcome.text);
      return;
    }
    if (isShown(order)) open(null);
    if (outcome.kind === 'ended') {
      const title = tapName(t('terminal.editOrderTitle'), order.symbol);
      return tell({ title, message: outcome.text, button: t('orderForm.ok') });
    }
    const { receipt, warning, rest: size } = outcome;
    const isFilled = receipt.status === 'filled';
    const text = t(isFilled ? 'terminal.orderUpdatedFilled' : 'terminal.orderUpdated');
    const { base: coin } = splitSymbol(order.symbol);
    if (receipt.isPartial) say('warn', receipt.text);
    else if (size) say('warn', t('terminal.orderUpdatedRest', { size, coin }));
    else say('ok', text);
    const warnings = [receipt.warning, warning].filter(Boolean);
    if (warnings.length > 0) {
      await tellTpslWarning(t, text, warnings.join('\n'), receipt.stopsInDoubt);
    }
  }

  const { run, busy } = useAction(
    async (order: EditedOrder, change: Omit<OrderEdit, 'symbol'>) => {
      const { symbol, venueOrderId } = order;
      const session = openSession();
      const { owner } = session;
      let replaced: ReplacedOrder | undefined;
      Keyboard.dismiss();
      setRefusal(null);
      setRunningId(venueOrderId);
      const outcome = await editOrder(
        { symbol, ...change },
        {
          gate,
          setUp,
          assertFree: () => assertTicketFree(owner),
          assertMargin: (params) => assertMarginReady(params, session),
          read: () => userAccount.fetchVenueOpenOrder(owner.wallet, change.seen.oid, dexOf(symbol)),
          cancel() {
            const { oid, stops } = change.seen;
            noteCancelledHere([oid, ...stops.map((stop) => stop.oid)]);
            return cancel({ symbol, venueOrderId });
          },
          readLeft: async () => (await readOrderEnd({ user: owner.wallet, ...change.seen })).left,
          onCancelled: (oid) => onCancelled([oid]),
          noteReplaced(newCloid) {
            const { seen } = change;
            replaced = { user: owner.wallet, symbol, seen, newCloid, at: venueNowMs() };
            return persistReplacedOrder(replaced);
          },
          submit,
          openSize: (position) => readOpenSize(owner.wallet, position),
          // By then the sheet may show an order of another market.
          bestPrices: () => bestPricesOf(isShown(order) ? best.current : null),
          now: clock.now,
          wait: orderRoad.wait,
          t,
        },
      ).finally(() => setRunningId(null));
      void show(order, outcome).then(() => {
        if (!replaced || !isSameSession(owner)) return;
        const mayGo = outcome.kind === 'refused' && outcome.mayGo;
        void (mayGo ? watchReplacedOrder : forgetReplacedOrder)(replaced);
      });
    },
    { haptic: true },
  );

  return {
    edited,
    refusal,
    busy,
    /** By its id at the venue: the order whose change is on its way. */
    runningId,
    wallet: walletAddress,
    open,
    close: () => open(null),
    confirm: (change: Omit<OrderEdit, 'symbol'>) => {
      if (edited) void run(edited, change);
    },
  };
}

export type OrderEditing = ReturnType<typeof useOrderEdit>;
