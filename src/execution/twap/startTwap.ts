import { errors } from '@/i18n/en/qel/errors';
import { UserError } from '@/i18n/userError';
import { dexOf, hlCoin } from '@/lib/venueCoin';
import { buildTwapOrderAction } from '@/signing/actions/twapActions';
import { dropDexAccountSnapshot, fetchAssetLeverage, fetchTwapHistory } from '@/venue/userAccount';
import { withExclusiveSymbolOps } from '../intents/intentSurface';
import { persistSentTwap, type TwapTerms } from '../intents/twapRecords';
import { ensureMarginFor } from '../margin/ensureMarginFor';
import { assertMarginCovers } from '../margin/freeMargin';
import { balanceOrRefusal } from '../margin/laneReads';
import { noteMarginActivity } from '../margin/marginActivity';
import { withMarginLockSoon } from '../margin/marginLock';
import { settlePendingMarginAdjustForOpen } from '../marginAdjust/settleMarginAdjust';
import { signableMarket } from '../markets/signableMarket';
import { signOrder } from '../order/signOrder';
import { submitWithAgent } from '../permission/submitWithAgent';
import { assertNetwork } from '../posting/assertNetwork';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { parseTwapOrderResponse } from '../posting/venueAnswers';
import { venueTimeFor } from '../posting/venueClock';
import { isVenueResponseLoss } from '../posting/venueErrors';
import { ensureKey, type OrderSession } from '../session/agentSession';
import { assertSignedIn, still } from '../session/orderOwner';
import {
  hasLapsedTwap,
  holdTwap,
  hydrateTwapHolds,
  noteStartedTwap,
  releaseTwap,
  settleLapsedTwap,
  twapPendingFor,
} from './twapPending';

export interface TwapOrder extends TwapTerms {
  reduceOnly: boolean;
  /** In USDC. Its margin is brought to the market's lane first, unless it only reduces. */
  notional: number;
  /** The last word of the caller, when all is signed. Throws what is in the way. */
  preSubmit?: () => void;
}

/**
 * "checking": its answer was lost, or that of an earlier one, whose terms these are. "started": it
 * runs, or that earlier one was found.
 */
export type TwapStart = { status: 'started' | 'checking'; terms: TwapTerms };

/** The venue's own words. */
export class TwapRejectedError extends Error {
  override name = 'TwapRejectedError';
}

/** Hands the venue an order that it carries out in slices. It never does so twice for one tap. */
export async function startTwap(
  order: TwapOrder,
  session: OrderSession,
  road: OrderRoad = orderRoad,
): Promise<TwapStart> {
  const { symbol, side, size, minutes, reduceOnly, notional } = order;
  const { owner, signTypedData } = session;
  const { wallet } = owner;
  await hydrateTwapHolds(wallet, road.store).catch((cause: unknown) => {
    throw new Error(errors.earlierOrderUnread, { cause });
  });
  const earlier = twapPendingFor(wallet, symbol);
  if (earlier) return { status: 'checking', terms: earlier };
  const now = road.now();
  const tapAt = venueTimeFor(now) ?? now;

  return withExclusiveSymbolOps(owner, symbol, async () => {
    const found = await still(owner, findLapsed(wallet, symbol));
    if (found) return { status: 'started', terms: found };
    const { assetId: assetIndex } = await still(owner, signableMarket(symbol));
    if (!reduceOnly) await still(owner, settlePendingMarginAdjustForOpen(owner, symbol));
    await ensureKey(session);
    const isBuy = side === 'long';
    const action = buildTwapOrderAction({ assetIndex, isBuy, size, reduceOnly, minutes });

    return withMarginLockSoon(owner, async () => {
      assertSignedIn(owner);
      // The venue looks at the margin with each slice only: without any it would still say "running".
      if (!reduceOnly) {
        // Another device may have lowered the leverage since the ticket has read it.
        const { value: leverage } = await still(
          owner,
          balanceOrRefusal(fetchAssetLeverage(wallet, hlCoin(symbol))),
        );
        const terms = { symbol, side, size };
        const collateral = (notional / leverage).toFixed(2);
        await still(owner, ensureMarginFor({ owner, signTypedData, ...terms, collateral }));
        const price = String(notional / Number(size));
        const need = { ...terms, price, leverage: String(leverage) };
        await still(owner, assertMarginCovers(wallet, need));
      }
      noteMarginActivity();
      const answer = await submitWithAgent(
        {
          what: 'TWAP',
          submit: () => submit(action, { ...order, tapAt }, session, road),
          refusalOf: (said) => ('refusal' in said ? said.refusal : null),
        },
        session,
      ).finally(() => dropDexAccountSnapshot(wallet, dexOf(symbol) ?? ''));
      if ('refusal' in answer) throw new TwapRejectedError(answer.refusal);
      return answer;
    });
  });
}

/** One whose answer was lost may have started while nobody could see it: the user would have two. */
async function findLapsed(wallet: string, symbol: string): Promise<TwapTerms | undefined> {
  if (!hasLapsedTwap(wallet, symbol)) return undefined;
  const history = await fetchTwapHistory(wallet).catch(() => {
    throw new UserError('terminal.venueUnreachableNothingSent', 'venue unread: nothing was sent');
  });
  return settleLapsedTwap(
    wallet,
    symbol,
    history.map(({ state }) => state),
  );
}

async function submit(
  action: ReturnType<typeof buildTwapOrderAction>,
  order: TwapOrder & { tapAt: number },
  { owner }: OrderSession,
  road: OrderRoad,
): Promise<TwapStart | { refusal: string }> {
  const { symbol, side, size, szDecimals, minutes, reduceOnly, preSubmit, tapAt } = order;
  const terms = { symbol, side, size, szDecimals, minutes };
  if (!reduceOnly) await still(owner, assertNetwork(owner.wallet, road));
  const signed = await still(owner, signOrder(action, road));
  const { nonce, signature, expiresAfter } = signed;
  const sent = { ...terms, wallet: owner.wallet, tapAt, expiresAfter };
  await persistSentTwap(sent, () => assertSignedIn(owner), road.store);
  try {
    preSubmit?.();
    const answer = parseTwapOrderResponse(await road.post(action, nonce, signature, expiresAfter));
    await releaseTwap(sent, road.store);
    if (!answer.ok) return { refusal: answer.message };
    noteStartedTwap(answer.twapId);
    return { status: 'started', terms };
  } catch (error) {
    if (!isVenueResponseLoss(error)) {
      await releaseTwap(sent, road.store);
      throw error;
    }
    holdTwap(sent);
    return { status: 'checking', terms };
  }
}
