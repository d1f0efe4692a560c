import { sessionWatch } from '@/core/intentSession';
import type { CloseAllRequest } from '@/execution/closing/closeAll';
import type { CloseAllOutcome } from '@/execution/closing/closeAllLegs';
import type { SignedCloseOutcome, SignedCloseParams } from '@/execution/closing/submitSignedClose';
import type { SignedOrderOutcome } from '@/execution/order/submitSignedOrder';
import { isVenueResponseLoss } from '@/execution/posting/venueErrors';
import { confirmExit, type ExitUser } from '@/execution/session/confirmExit';
import type { Translate } from '@/i18n/keys';
import { userMessage } from '@/i18n/userMessage';
import { marketName } from '@/lib/marketName';
import { tell } from '@/platform/dialogs';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import type { Say } from '@/trade/toast/createTerminalToast';
import { sayAbout } from '@/trade/toast/sayAbout';
import { releaseCloseAllLock, tryAcquireCloseAllLock } from './closeAllLock';

/** What the closes of a screen need of the outside. */
export interface ClosingRoad {
  /** False in a preview build, which trades on paper. */
  isLive: boolean;
  user: ExitUser;
  closeSigned(close: SignedCloseParams): Promise<SignedCloseOutcome>;
  closeAllSigned(request: CloseAllRequest): Promise<CloseAllOutcome>;
  closePaper(position: { id: string; fraction?: string }): Promise<unknown>;
  placeOrder(order: SignedOrderParams): Promise<SignedOrderOutcome>;
  /** What is open of this position now, in coins. */
  sizeOf(position: ClosablePosition): Promise<number>;
  /** The same by the venue's word alone; null when it does not answer. */
  leftOf(position: ClosablePosition): Promise<number | null>;
  /** The market's price now; 0 without a fresh one. */
  priceOf(symbol: string): Promise<number>;
  /** Undefined while the market is not known. */
  szDecimalsOf(symbol: string): number | undefined;
  t: Translate;
  say: Say;
}

export interface ClosablePosition {
  id: string;
  symbol: string;
  side: 'long' | 'short';
  /** In coins. */
  size: number;
  /** The last mark price that was read; 0 when unknown. */
  mark: number;
  entry: number;
  leverage: number;
}

interface CloseAllPlan {
  /** Those on screen. At the venue all are closed that it holds by then. */
  ids: readonly string[];
  scope: CloseAllRequest['scope'];
  /** Resting orders or TWAPs stay that may open positions again. */
  opensMore?: boolean;
}

const LOCK_HOLDER = 'manual';

export async function closeAllPositions(
  { ids, scope, opensMore = false }: CloseAllPlan,
  road: ClosingRoad,
) {
  const { isLive, user, closeAllSigned, t } = road;
  const say = sayAbout(road.say, t('qel:terminal.closeAll'), scope.symbol);
  const count = ids.length;
  const question = t(`qel:terminal.closeAllConfirmBody${oneOrOther(count)}`, { count });
  const owner = await confirmExit(user, {
    title: t('qel:terminal.closeAllConfirmTitle'),
    message: opensMore ? `${question}\n${t('qel:terminal.closeAllOrdersNote')}` : question,
    confirm: t('qel:terminal.closeAll'),
  });
  if (!owner) return;
  const { walletAddress: wallet = '' } = user;
  if (!tryAcquireCloseAllLock(wallet, LOCK_HOLDER))
    return say('info', t('qel:terminal.closeAllBusy'));
  const isSameUser = sessionWatch();
  try {
    const outcome = await (isLive ? closeAllSigned({ scope, owner }) : closeAllOnPaper(ids, road));
    if (isSameUser()) tellWhatRemains(outcome, { t, say });
  } catch (error) {
    if (!isSameUser()) return;
    say('err', userMessage(error, t, t('qel:terminal.somethingWentWrong')));
    // After a lost answer they may all be closed.
    if (!isVenueResponseLoss(error)) tellWhatRemains({ partial: 0, failed: count }, { t, say });
  } finally {
    releaseCloseAllLock(wallet, LOCK_HOLDER);
  }
}

async function closeAllOnPaper(ids: readonly string[], { closePaper }: ClosingRoad) {
  let failed = 0;
  for (const id of ids) {
    await closePaper({ id }).catch(() => {
      failed += 1;
    });
  }
  return { partial: 0, failed };
}

/** Counted as failed are also those of which nobody knows. */
type WhatRemains = Pick<CloseAllOutcome, 'partial' | 'failed' | 'firstError'> &
  Partial<Pick<CloseAllOutcome, 'legs'>>;

function tellWhatRemains(
  { partial, failed, firstError, legs = [] }: WhatRemains,
  { t, say }: Pick<ClosingRoad, 't' | 'say'>,
): void {
  if (failed === 0) {
    if (partial === 0) return;
    const text = t(`qel:terminal.closeAllPartial${oneOrOther(partial)}`, { count: partial });
    return say('err', text);
  }
  if (firstError) say('err', userMessage(firstError, t));
  const count = failed - legs.filter(({ outcome }) => outcome === 'unproven').length;
  if (count === 0) return;
  const text = t(`qel:terminal.closeAllFailed${oneOrOther(count)}`, { count });
  const left = legs.filter(({ outcome }) => outcome === 'failed').map(({ symbol }) => symbol);
  void tell({
    title: t('qel:terminal.closeAll'),
    message: [text, left.map(marketName).join(', ')].filter(Boolean).join('\n'),
    button: t('qel:orderForm.ok'),
  });
}

/** Ends the keys of texts that have a singular of their own. */
const oneOrOther = (count: number) => (count === 1 ? 'One' : 'Other');
