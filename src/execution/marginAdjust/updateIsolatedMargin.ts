import { invalidate } from '@/core/cache/queryClient';
import { PORTFOLIO_KEY, queryKeys } from '@/core/cache/queryKeys';
import { errors } from '@/i18n/en/qel/errors';
import { dexOf, hlCoin } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';
import { buildUpdateIsolatedMarginAction } from '@/signing/actions/accountActions';
import type { VenueAction } from '@/signing/actions/venueAction';
import { dropDexAccountSnapshot, fetchIsolatedMargin } from '@/venue/userAccount';
import {
  marginIntentSurface,
  withExclusiveIntentSurface,
  withExclusiveSymbolOps,
} from '../intents/intentSurface';
import {
  assertNoUnresolvedOpeningIntentFor,
  assertNoVenueRestingEntryOrdersFor,
} from '../leverage/settingGates';
import { changeWithMargin } from '../margin/changeWithMargin';
import { ensureMarginForIsolatedAdd } from '../margin/ensureMarginForChange';
import { signableMarket } from '../markets/signableMarket';
import { submitWithAgent } from '../permission/submitWithAgent';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { parseSimpleAnswer, type SubmitResult } from '../posting/venueAnswers';
import { isVenueResponseLoss } from '../posting/venueErrors';
import { ensureKey, type OrderSession } from '../session/agentSession';
import { assertSignedIn, isSameSession, still, type OrderOwner } from '../session/orderOwner';
import {
  MARGIN_EXPIRES_AFTER_MS,
  MarginAdjustExpiredError,
  type DurableMarginAdjust,
} from './marginAdjust';
import { clearDurableMarginAdjust, persistDurableMarginAdjust } from './marginAdjustRecords';
import { hydratePendingMarginAdjusts, setPendingMarginAdjust } from './pendingMarginAdjusts';
import { resolvePendingMarginAdjust } from './resolvePendingMarginAdjust';

export interface IsolatedMarginChange {
  symbol: string;
  /** Positive: added to the position; negative: taken back. */
  amountUsd: number;
}

/**
 * Changes the margin of an isolated position. A change whose answer is lost is never sent again:
 * the next one is refused until that is dead at the venue.
 */
export async function updateIsolatedMargin(
  { symbol, amountUsd }: IsolatedMarginChange,
  session: OrderSession,
  road: OrderRoad = orderRoad,
): Promise<void> {
  const { owner } = session;
  const { wallet } = owner;
  const dex = dexOf(symbol) ?? '';
  const surface = marginIntentSurface(symbol);

  const change = async () => {
    await assertNoUnresolvedOpeningIntentFor(owner, symbol);
    await still(owner, assertNoVenueRestingEntryOrdersFor(wallet, symbol));
    await settleEarlierChange(surface, owner, road);
    const { assetId: asset } = await still(owner, signableMarket(symbol));
    await still(owner, assertIsolatedPosition(wallet, symbol));
    const action = buildUpdateIsolatedMarginAction({ assetIndex: asset, amountUsd });
    await ensureKey(session);

    const adjust = { surface, user: wallet, symbol, coin: hlCoin(symbol), asset, amountUsd };
    const submit = async () => {
      const result = await submitWithAgent(
        {
          what: 'margin change',
          submit: () => submitMarginAdjust(adjust, action, owner, road),
          refusalOf: (answer) => (answer.ok ? null : answer.message),
        },
        session,
      );
      if (!result.ok) throw new Error(result.message || 'Margin update rejected.');
    };
    if (!dex || amountUsd <= 0) return submit();
    const bringMargin = () => ensureMarginForIsolatedAdd(session, symbol, amountUsd);
    return changeWithMargin(owner, bringMargin, submit);
  };

  try {
    await withExclusiveSymbolOps(owner, symbol, () =>
      withExclusiveIntentSurface(owner, surface, 'margin adjustment', change),
    );
  } finally {
    dropDexAccountSnapshot(wallet, dex);
    invalidate(queryKeys.positions, PORTFOLIO_KEY);
  }
}

async function settleEarlierChange(
  surface: string,
  owner: OrderOwner,
  road: OrderRoad,
): Promise<void> {
  await hydratePendingMarginAdjusts(owner.wallet, road.store).catch((cause: unknown) => {
    throw new Error(
      "Couldn't verify there is no unfinished margin adjustment on this device — please try again.",
      { cause },
    );
  });
  assertSignedIn(owner);
  const resolved = resolvePendingMarginAdjust(surface, owner.generation, road);
  const earlier = await still(owner, resolved);
  // The user decided on this amount before they knew what became of the last one.
  if (earlier.outcome !== 'none') throw new MarginAdjustExpiredError(earlier.neverExecuted);
}

async function assertIsolatedPosition(wallet: string, symbol: string): Promise<void> {
  const position = await fetchIsolatedMargin(wallet, hlCoin(symbol)).catch((cause: unknown) => {
    throw new Error(
      "Couldn't read the position's margin from the venue — nothing was submitted. Please try again.",
      { cause },
    );
  });
  if (!position) throw new Error('No open isolated position at the venue for this market.');
}

async function submitMarginAdjust(
  adjust: Omit<DurableMarginAdjust, 'nonce' | 'at' | 'expiresAfter'>,
  action: VenueAction,
  owner: OrderOwner,
  road: OrderRoad,
): Promise<SubmitResult> {
  const nonce = road.nextNonce();
  const expiresAfter = nonce + MARGIN_EXPIRES_AFTER_MS;
  const atMono = clock.monotonic();
  const signature = await road.signAction(action, nonce, expiresAfter);
  assertSignedIn(owner);
  const record = { ...adjust, nonce, at: road.now(), expiresAfter };
  await persistDurableMarginAdjust(record, owner.generation, road.store);

  let result: SubmitResult;
  try {
    result = parseSimpleAnswer(await road.post(action, nonce, signature, expiresAfter));
  } catch (error) {
    if (!isSameSession(owner)) throw error; // the record is its user's to settle
    if (!isVenueResponseLoss(error)) {
      await clearDurableMarginAdjust(record, road.store);
      throw error;
    }
    setPendingMarginAdjust({ ...record, atMono });
    throw new Error(errors.marginChangeUnconfirmed, { cause: error });
  }
  if (isSameSession(owner)) await clearDurableMarginAdjust(record, road.store);
  return result;
}
