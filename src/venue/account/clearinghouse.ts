import { isText } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { venueDecimal } from '@/lib/venueCoin';
import { unrecognized } from '../answers';
import { marginModeOf } from './marginMode';

/** The user's margin account on one dex. All figures in USDC. */
export interface DexAccount {
  /** "" is the main dex. */
  dex: string;
  accountValue: number;
  withdrawable: number;
  maintenanceMargin: number;
  /** How many are open. */
  positions: number;
  // What follows is absent where the venue's answer does not give it.
  crossAccountValue?: number;
  crossMarginUsed?: number;
  crossNtlPos?: number;
  totalRawUsd?: number;
  /** Margin locked in isolated positions. */
  isolatedMargin?: number;
  unrealizedPnl?: number;
}

/**
 * What new orders may use. Less may be withdrawn: a tenth of what the positions are worth has to stay,
 * and above 10x their margin is less than that.
 */
export function marginForOrders({
  withdrawable,
  crossAccountValue = NaN,
  crossMarginUsed = NaN,
  crossNtlPos = NaN,
}: DexAccount): number {
  const keptBack = Math.min(crossAccountValue, crossNtlPos / 10) - crossMarginUsed;
  return keptBack > 0 ? withdrawable + keptBack : withdrawable;
}

/** What open cross positions lack of their margin after a loss: the next order there has to bring it along. */
export function missingMargin({
  crossAccountValue = NaN,
  crossMarginUsed = NaN,
}: DexAccount): number {
  const missing = crossMarginUsed - crossAccountValue;
  return missing > 0 ? missing : 0;
}

/** How errors name a dex. */
export const laneName = (dex: string): string => dex || 'main';

/** Reads a `clearinghouseState` answer. The positions are handed on as they were sent. */
export function parseClearinghouseState(
  answer: unknown,
  dex: string,
): { account: DexAccount; assetPositions: unknown[] } {
  const failure = () => unrecognized(`clearinghouseState(${laneName(dex)})`);
  if (!isRecord(answer) || !isRecord(answer.marginSummary)) throw failure();
  const { marginSummary, assetPositions } = answer;
  const accountValue = venueDecimal(marginSummary.accountValue);
  const withdrawable = venueDecimal(answer.withdrawable);
  const maintenanceMargin = venueDecimal(answer.crossMaintenanceMarginUsed);
  const positions = Array.isArray(assetPositions) ? sumUp(assetPositions) : null;
  if (accountValue === null || withdrawable === null || maintenanceMargin === null || !positions) {
    throw failure();
  }
  const cross = isRecord(answer.crossMarginSummary) ? answer.crossMarginSummary : {};
  return {
    account: {
      dex,
      accountValue,
      withdrawable,
      maintenanceMargin,
      positions: positions.count,
      crossAccountValue: figure(cross.accountValue),
      crossMarginUsed: figure(cross.totalMarginUsed) ?? positions.crossMargin,
      crossNtlPos: figure(cross.totalNtlPos),
      totalRawUsd: figure(marginSummary.totalRawUsd),
      isolatedMargin: positions.isolatedMargin,
      unrealizedPnl: positions.unrealizedPnl,
    },
    assetPositions: assetPositions as unknown[],
  };
}

/** Null when a position cannot be read. A sum is undefined when a part of it is missing. */
function sumUp(assetPositions: readonly unknown[]) {
  let count = 0;
  let isolatedMargin: number | undefined = 0;
  let crossMargin: number | undefined = 0;
  let unrealizedPnl: number | undefined = 0;
  for (const entry of assetPositions) {
    const position = isRecord(entry) ? entry.position : null;
    if (!isRecord(position) || !isText(position.coin)) return null;
    const size = venueDecimal(position.szi);
    if (size === null) return null;
    if (size === 0) continue;
    count += 1;
    unrealizedPnl = plus(unrealizedPnl, figure(position.unrealizedPnl));
    const margin = figure(position.marginUsed);
    const mode = isRecord(position.leverage) ? marginModeOf(position.leverage.type) : null;
    if (mode === 'cross') {
      crossMargin = plus(crossMargin, margin);
    } else if (mode === 'isolated' && margin !== undefined) {
      isolatedMargin = plus(isolatedMargin, margin);
    } else {
      // Either sum may lack this position.
      isolatedMargin = undefined;
      crossMargin = undefined;
    }
  }
  return { count, isolatedMargin, crossMargin, unrealizedPnl };
}

const figure = (value: unknown): number | undefined => venueDecimal(value) ?? undefined;

const plus = (sum: number | undefined, part: number | undefined): number | undefined =>
  sum === undefined || part === undefined ? undefined : sum + part;
