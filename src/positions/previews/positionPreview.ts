import type { ServerPositionRow } from '@contract/backend';
import { liqDistanceOf, marginHealthFromDistance, type MarginHealth } from './marginHealth';

/** An open position as pages show it that are about something else. Unknown figures are absent. */
export interface PositionPreview {
  id: string;
  symbol: string;
  side: 'long' | 'short';
  leverage?: number;
  /** In USDC. */
  unrealizedPnl: number;
  /** Of the collateral. */
  pnlPct?: number;
  /** In USDC. */
  notional: number;
  entryPrice?: number;
  liquidationPrice?: number;
  /** Per hour, as a fraction. */
  fundingRate?: number;
  marginLevel: MarginHealth;
  takeProfit?: number;
  stopLoss?: number;
  /** Its stops are saved, and the venue does not know them yet. */
  stopsNeedConfirmation: boolean;
  /** The trader whose position this copies. */
  copiedFrom?: string;
  /** The trader whose trade gave the idea. */
  inspiredFrom?: string;
}

/** @param fundingBySymbol the markets' funding rates, per hour, as fractions */
export function positionToPreview(
  position: ServerPositionRow,
  fundingBySymbol: ReadonlyMap<string, number>,
): PositionPreview {
  const { id, symbol, side, copiedFrom, inspiredFrom } = position;
  const unrealizedPnl = Number(position.unrealizedPnl);
  const collateral = Number(position.collateral);
  const fundingRate = fundingBySymbol.get(symbol);
  return {
    id,
    symbol,
    side: side === 'short' ? 'short' : 'long',
    unrealizedPnl,
    notional: Number(position.notional),
    marginLevel: marginHealthFromDistance(liqDistanceOf(position)),
    stopsNeedConfirmation: position.stopsNeedConfirmation === true,
    ...(collateral > 0 && { pnlPct: (unrealizedPnl / collateral) * 100 }),
    ...(Number.isFinite(fundingRate) && { fundingRate }),
    ...positiveOnly('leverage', position.leverage),
    ...positiveOnly('entryPrice', position.entryPrice),
    ...positiveOnly('liquidationPrice', position.liquidationPrice),
    ...(position.takeProfit && { takeProfit: Number(position.takeProfit) }),
    ...(position.stopLoss && { stopLoss: Number(position.stopLoss) }),
    ...(copiedFrom && { copiedFrom }),
    ...(inspiredFrom && { inspiredFrom }),
  };
}

const positiveOnly = <Name extends keyof PositionPreview>(name: Name, figure: string) =>
  Number(figure) > 0 ? ({ [name]: Number(figure) } as { [name in Name]: number }) : undefined;
