import {
  isOrderInDoubt,
  isVenueResponseLoss,
  VenueOrderRejectedError,
} from '@/execution/posting/venueErrors';
import type { Translate } from '@/i18n/keys';
import { userMessage } from '@/i18n/userMessage';
import type { VenueOpenOrder } from '@/venue/orders/orderReads';
import {
  OldOrderChangedError,
  OldOrderEndedError,
  OldOrderFilledError,
  OldOrderUntoldError,
  type createOldOrder,
} from './oldOrder';

export type EditFailure =
  /**
   * Nothing was changed. `order` is what rests by now, if it is something else: null for nothing.
   * "mayGo": the answer to its cancel is lost, so the old order may go all the same.
   */
  | { kind: 'refused'; text: string; order?: VenueOpenOrder | null; mayGo?: true }
  /** The old order has ended, and no new one is known to rest. */
  | { kind: 'ended'; text: string };

/** What to tell when an order could not be changed. It depends on what the old one has come to. */
export function editFailure(
  error: unknown,
  old: Pick<ReturnType<typeof createOldOrder>, 'step' | 'lostStopsText'>,
  t: Translate,
): EditFailure {
  if (error instanceof OldOrderChangedError) {
    const { order } = error;
    const key = order ? 'qel:terminal.cancelAllRefreshing' : 'qel:terminal.orderNotResting';
    return { kind: 'refused', text: t(key), order };
  }
  if (error instanceof OldOrderEndedError) {
    return { kind: 'ended', text: t('qel:terminal.orderAlreadyTerminal') };
  }
  if (error instanceof OldOrderUntoldError) {
    return { kind: 'ended', text: t('qel:terminal.editFilledUnknown') };
  }
  if (error instanceof OldOrderFilledError) {
    const { size, coin } = error;
    const text = t('qel:terminal.editFilledMeanwhile', { size, coin });
    return { kind: 'ended', text: [text, old.lostStopsText()].filter(Boolean).join('\n\n') };
  }

  const msg = userMessage(error, t, t('qel:terminal.somethingWentWrong'));
  if (old.step() === 'cancelled') {
    const text = mayBeLive(error) ? msg : t('qel:terminal.editReplaceFailed', { msg });
    return { kind: 'ended', text: [text, old.lostStopsText()].filter(Boolean).join('\n\n') };
  }
  if (old.step() !== 'cancelling') return { kind: 'refused', text: msg };
  return isVenueResponseLoss(error)
    ? { kind: 'refused', text: msg, mayGo: true }
    : { kind: 'refused', text: t('qel:terminal.editCancelFailed', { msg }) };
}

/** All or a part of the new order may have been placed: nobody may be sent to place it again. */
const mayBeLive = (error: unknown): boolean =>
  isOrderInDoubt(error) ||
  (error instanceof VenueOrderRejectedError && error.partial !== undefined);
