import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { useAuth } from '@/auth/authContext';
import { useCancelAllSigned } from '@/execution/cancelling/useCancelAllSigned';
import { useCancelSignedOrder } from '@/execution/cancelling/useCancelSignedOrder';
import type { Say } from '@/trade/toast/createTerminalToast';
import { useAction } from '@/ui/controls/useAction';
import { useStableCallback } from '@/ui/useStableCallback';
import type { OrderList } from '../list/useOrderList';
import {
  cancelAllOfKind,
  cancelOne,
  type CancelAllPlan,
  type CancellingRoad,
  type NamedOrder,
} from './cancelOrders';

/** The orders that are being cancelled one by one, by venue order id. */
const createPendingCancels = () => createStore<ReadonlySet<string>>(() => new Set());

export function useCancelling({ venue, hide }: Pick<OrderList, 'venue' | 'hide'>, say: Say) {
  const { t } = useTranslation('qel');
  const user = useAuth();
  const { mutateAsync: cancelSigned } = useCancelSignedOrder();
  // Not while the user is still being asked.
  const { mutateAsync: cancelAllSigned, isPending: isCancellingAll } = useCancelAllSigned();
  const [pending] = useState(createPendingCancels);
  const road: CancellingRoad = {
    user,
    cancelSigned,
    cancelAllSigned,
    listed: useStableCallback(() => venue),
    onCancelled: hide,
    t,
    say,
  };

  async function cancel(order: NamedOrder) {
    const { venueOrderId } = order;
    if (!venueOrderId || pending.getState().has(venueOrderId)) return;
    pending.setState((oids) => new Set([...oids, venueOrderId]), true);
    await cancelOne(order, road);
    pending.setState((oids) => new Set([...oids].filter((oid) => oid !== venueOrderId)), true);
  }
  const { run: cancelAll } = useAction((plan: CancelAllPlan) => cancelAllOfKind(plan, road));
  return {
    pending: useStore(pending),
    isCancellingAll,
    cancel: (order: NamedOrder) => void cancel(order),
    cancelAll: (plan: CancelAllPlan) => void cancelAll(plan),
  };
}
