import {
  AVG_PRICE_PLACES,
  dAbs,
  dAdd,
  dCmp,
  dDiv,
  dec,
  dMul,
  dNum,
  dSign,
  dStr,
  dSub,
  FLIP_FEE_PLACES,
  PCT_PLACES,
  ZERO,
  type ExactDecimal,
} from '@/lib/exactDecimal';
import { isVenueSpotCoin } from '@/lib/venueCoin';
import type { UserFill } from '@/venue/history/fills';
import { byCoin } from './byCoin';
import { orderOneCoin, signedSize } from './executionOrder';
import { feeSplit, feeTokenOf, type FeeSplit } from './feeSplit';
import { fundingIndex, type FundingSum, type KnownFunding } from './fundingIndex';

/** What a fill, or its part, did to a trade. */
export interface EpisodeFill {
  fill: UserFill;
  role: 'open' | 'add' | 'reduce' | 'close';
  sz: string;
  closingPnl: string;
  fees: FeeSplit;
}

/**
 * What a trader calls a trade: a position from flat to flat, or until now. Amounts are decimal
 * texts, times epoch milliseconds.
 */
export interface TradeEpisode {
  coin: string;
  side: 'long' | 'short';
  openedMs: number;
  /** Of the latest fill, while the trade is open. */
  closedMs: number;
  liquidated: boolean;
  maxSz: string;
  closedVol: string;
  avgEntryPx: string | null;
  avgClosePx: string | null;
  closingPnl: string;
  fees: FeeSplit;
  /** After fees, before funding. */
  realized: string;
  /** Null when it is not known. */
  funding: string | null;
  /** With funding. */
  result: string | null;
  feeToken: string;
  fills: EpisodeFill[];
}

interface Episode extends Pick<
  TradeEpisode,
  'coin' | 'side' | 'openedMs' | 'closedMs' | 'liquidated' | 'feeToken' | 'fills'
> {
  maxSz: ExactDecimal;
  closedVol: ExactDecimal;
  entryNtl: ExactDecimal;
  entrySz: ExactDecimal;
  closeNtl: ExactDecimal;
  closingPnl: ExactDecimal;
  fee: ExactDecimal;
  builder: ExactDecimal;
}

interface CoinTrades {
  finished: Episode[];
  /** Null when the coin is flat, and when the beginning of its position is not in the list. */
  open: Episode | null;
  isFlat: boolean;
}

/** All finished trades of perpetual coins, the latest first. */
export function closedTrades(fills: readonly UserFill[], known: KnownFunding = {}): TradeEpisode[] {
  const funding = fundingIndex(known);
  return [...byCoin(fills)]
    .filter(([coin]) => !isVenueSpotCoin(coin))
    .flatMap(([, own]) => tradesOfCoin(own).finished)
    .map((episode) => finish(episode, funding))
    .reverse()
    .sort((one, other) => other.closedMs - one.closedMs);
}

/** The coin's trade that goes on; null when it is flat, or when the beginning is not in the list. */
export function openTrade(
  fills: readonly UserFill[],
  coin: string,
  known: KnownFunding = {},
): TradeEpisode | null {
  const { open } = tradesOfCoin(fillsOfPerp(fills, coin));
  return open && finishOpen(open, known);
}

/** As `openTrade`; of a coin that is flat the last finished one. */
export function currentTrade(
  fills: readonly UserFill[],
  coin: string,
  known: KnownFunding = {},
): TradeEpisode | null {
  const { finished, open, isFlat } = tradesOfCoin(fillsOfPerp(fills, coin));
  if (open) return finishOpen(open, known);
  const last = finished.at(-1);
  return isFlat && last ? finish(last, fundingIndex(known)) : null;
}

/**
 * In percent of the margin that the largest size took; NaN when it cannot be told. It cannot where the
 * fills of a liquidated trade lost more than that margin: an isolated position costs its margin alone, a
 * cross one more, and fills do not tell which it was.
 */
export function tradeRoi(
  {
    avgEntryPx,
    maxSz,
    realized,
    liquidated,
  }: Pick<TradeEpisode, 'avgEntryPx' | 'maxSz' | 'realized' | 'liquidated'>,
  leverage: number | null | undefined,
): number {
  if (!leverage || !Number.isFinite(leverage) || leverage < 0 || avgEntryPx === null) return NaN;
  const notional = dMul(dec(avgEntryPx), dec(maxSz));
  if (dSign(notional) <= 0) return NaN;
  const gain = dMul(dMul(dec(realized), dec(leverage)), dec(100));
  const roi = dNum(dDiv(gain, notional, PCT_PLACES));
  return liquidated && roi < -100 ? NaN : roi;
}

const fillsOfPerp = (fills: readonly UserFill[], coin: string) =>
  isVenueSpotCoin(coin) ? [] : fills.filter((fill) => fill.coin === coin);

/** Fills from before the first known start are skipped: nobody can say what they belong to. */
function tradesOfCoin(fills: readonly UserFill[]): CoinTrades {
  const finished: Episode[] = [];
  let open: Episode | null = null;
  let position = ZERO;

  for (const fill of orderOneCoin(fills)) {
    const start = dec(fill.startPosition);
    const size = dec(fill.sz);
    const fee = dec(fill.fee);
    const builder = dec(fill.builderFee);
    position = dAdd(start, signedSize(fill));
    const [before, after] = [dSign(start), dSign(position)];

    if (before === 0) {
      open =
        after === 0 ? open : opened(fill, position, { fee, builder, pnl: dec(fill.closedPnl) });
    } else if (after !== 0 && after !== before) {
      // One fill closes a trade and opens the next: the fees are shared out by size.
      const closing = dAbs(start);
      const shareOf = (amount: ExactDecimal) => dDiv(dMul(amount, closing), size, FLIP_FEE_PLACES);
      const share = { fee: shareOf(fee), builder: shareOf(builder) };
      if (open) {
        reduce(open, fill, { size: closing, isLast: true, ...share });
        finished.push(open);
      }
      const rest = { fee: dSub(fee, share.fee), builder: dSub(builder, share.builder), pnl: ZERO };
      open = opened(fill, position, rest);
    } else if (open) {
      if (dCmp(dAbs(position), dAbs(start)) > 0) {
        grow(open, fill, { size, fee, builder, position });
      } else {
        reduce(open, fill, { size, fee, builder, isLast: after === 0 });
      }
      if (after === 0) {
        finished.push(open);
        open = null;
      }
    }
  }
  return { finished, open, isFlat: dSign(position) === 0 };
}

interface Costs {
  fee: ExactDecimal;
  builder: ExactDecimal;
}

function opened(
  fill: UserFill,
  position: ExactDecimal,
  { fee, builder, pnl }: Costs & { pnl: ExactDecimal },
): Episode {
  const size = dAbs(position);
  return {
    coin: fill.coin,
    side: dSign(position) > 0 ? 'long' : 'short',
    openedMs: fill.time,
    closedMs: fill.time,
    liquidated: false,
    maxSz: size,
    closedVol: ZERO,
    entryNtl: dMul(dec(fill.px), size),
    entrySz: size,
    closeNtl: ZERO,
    closingPnl: pnl,
    fee,
    builder,
    feeToken: feeTokenOf(fill),
    fills: [
      { fill, role: 'open', sz: dStr(size), closingPnl: dStr(pnl), fees: feeSplit(fee, builder) },
    ],
  };
}

function grow(
  episode: Episode,
  fill: UserFill,
  { size, position, ...costs }: Costs & { size: ExactDecimal; position: ExactDecimal },
): void {
  take(episode, fill, { role: 'add', size, ...costs });
  episode.maxSz = larger(episode.maxSz, dAbs(position));
  episode.entryNtl = dAdd(episode.entryNtl, dMul(dec(fill.px), size));
  episode.entrySz = dAdd(episode.entrySz, size);
}

function reduce(
  episode: Episode,
  fill: UserFill,
  { size, isLast, ...costs }: Costs & { size: ExactDecimal; isLast: boolean },
): void {
  take(episode, fill, { role: isLast ? 'close' : 'reduce', size, ...costs });
  episode.maxSz = larger(episode.maxSz, dAbs(dec(fill.startPosition)));
  episode.closeNtl = dAdd(episode.closeNtl, dMul(dec(fill.px), size));
  episode.closedVol = dAdd(episode.closedVol, size);
  episode.liquidated ||= fill.liquidation;
}

function take(
  episode: Episode,
  fill: UserFill,
  { role, size, fee, builder }: Costs & { role: EpisodeFill['role']; size: ExactDecimal },
): void {
  const pnl = dec(fill.closedPnl);
  episode.closedMs = fill.time;
  episode.closingPnl = dAdd(episode.closingPnl, pnl);
  episode.fee = dAdd(episode.fee, fee);
  episode.builder = dAdd(episode.builder, builder);
  const fees = feeSplit(fee, builder);
  episode.fills.push({ fill, role, sz: dStr(size), closingPnl: dStr(pnl), fees });
}

/** All funding since it was opened belongs to it. */
const finishOpen = (open: Episode, known: KnownFunding) =>
  finish(open, fundingIndex(known), Number.MAX_SAFE_INTEGER);

const larger = (one: ExactDecimal, other: ExactDecimal) => (dCmp(one, other) < 0 ? other : one);

function finish(
  { entryNtl, entrySz, closeNtl, fee, builder, ...episode }: Episode,
  fundingSum: FundingSum,
  fundingUntil = episode.closedMs,
): TradeEpisode {
  const average = (notional: ExactDecimal, size: ExactDecimal) =>
    dSign(size) === 0 ? null : dStr(dDiv(notional, size, AVG_PRICE_PLACES));
  const realized = dSub(episode.closingPnl, fee);
  const funding = fundingSum(episode.coin, episode.openedMs, fundingUntil);
  return {
    ...episode,
    maxSz: dStr(episode.maxSz),
    closedVol: dStr(episode.closedVol),
    avgEntryPx: average(entryNtl, entrySz),
    avgClosePx: average(closeNtl, episode.closedVol),
    closingPnl: dStr(episode.closingPnl),
    fees: feeSplit(fee, builder),
    realized: dStr(realized),
    funding: funding && dStr(funding),
    result: funding && dStr(dAdd(realized, funding)),
  };
}
