import type { BracketKind } from '@/execution/stops/bracketTriggers';
import { normalizeDecimalInput, parseDecimalInput } from '@/lib/priceFormat';
import { roiPct } from '@/portfolio/positionFigures';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import type { PositionCardFigures } from '../../card/positionCard';
import { trimNum } from '../sheetNumber';

/** What stands in the boxes of a take profit or a stop loss. */
export interface TpslLegInput {
  px: string;
  /** What it would bring, in its unit. */
  pnl: string;
  /** The box that was typed into last: the other one follows it. Null while both are untouched. */
  edited: 'px' | 'pnl' | null;
  limit: boolean;
  pnlUnit: 'usdc' | 'pct';
}

export const EMPTY_LEG: TpslLegInput = {
  px: '',
  pnl: '',
  edited: null,
  limit: false,
  pnlUnit: 'usdc',
};

/** What price and profit of a leg are worked out with. */
export interface LegTerms {
  side: 'long' | 'short';
  entry: number;
  /** In coins: what the leg covers. */
  size: number;
  /** In USDC, of that part: what a return in percent is counted on. */
  margin: number;
  /** A price as the venue takes it. */
  priceText: (price: number) => string;
}

export function legTerms(
  figures: Pick<
    PositionCardFigures,
    'side' | 'entry' | 'size' | 'isIsolated' | 'marginPutIn' | 'leverage'
  >,
  size: number,
  priceText: LegTerms['priceText'],
): LegTerms {
  const { side, entry, isIsolated, marginPutIn, leverage } = figures;
  const margin = isIsolated
    ? ((marginPutIn ?? 0) * size) / figures.size
    : (size * entry) / leverage;
  return { side, entry, size, margin, priceText };
}

export const pnlAt = (price: number, { side, entry, size }: LegTerms): number =>
  (side === 'long' ? price - entry : entry - price) * size;

/** The leg of a stop that stands at the venue. */
export function legOfTrigger(
  trigger: Pick<TriggerOrderRow, 'triggerPx' | 'orderType'> | undefined,
  terms: LegTerms,
): TpslLegInput {
  const price = Number(trigger?.triggerPx);
  if (!trigger || !(price > 0)) return EMPTY_LEG;
  const limit = trigger.orderType.toLowerCase().includes('limit');
  return withPrice({ ...EMPTY_LEG, limit }, String(price), terms);
}

export const withPrice = (leg: TpslLegInput, px: string, terms: LegTerms): TpslLegInput => ({
  ...leg,
  px,
  pnl: pnlText(px, leg.pnlUnit, terms),
  edited: 'px',
});

export const withPnl = (leg: TpslLegInput, pnl: string, terms: LegTerms): TpslLegInput => ({
  ...leg,
  pnl,
  px: pxText(pnl, leg.pnlUnit, terms),
  edited: 'pnl',
});

export function withOtherUnit(leg: TpslLegInput, terms: LegTerms): TpslLegInput {
  const other = { ...leg, pnlUnit: otherPnlUnit(leg.pnlUnit) };
  if ((parseDecimalInput(leg.px) ?? 0) > 0) return withPrice(other, leg.px, terms);
  return leg.edited === 'pnl' && leg.pnl.trim() ? withPnl(other, leg.pnl, terms) : other;
}

const otherPnlUnit = (unit: TpslLegInput['pnlUnit']): TpslLegInput['pnlUnit'] =>
  unit === 'usdc' ? 'pct' : 'usdc';

/** After a change of the amount: what was typed stays. */
export function withTerms(leg: TpslLegInput, terms: LegTerms): TpslLegInput {
  if (leg.edited === 'pnl' && leg.pnl.trim()) return withPnl(leg, leg.pnl, terms);
  return leg.px.trim() ? withPrice(leg, leg.px, terms) : leg;
}

function pnlText(px: string, unit: TpslLegInput['pnlUnit'], terms: LegTerms): string {
  const price = parseDecimalInput(px);
  if (price === null) return '';
  const pnl = pnlAt(price, terms);
  const shown = unit === 'usdc' ? pnl : roiPct(pnl, terms.margin);
  return shown === null ? '' : trimNum(shown, 2);
}

function pxText(typed: string, unit: TpslLegInput['pnlUnit'], terms: LegTerms): string {
  const { side, entry, size, margin, priceText } = terms;
  const value = parseDecimalInput(typed, { signed: true });
  if (value === null || !(size > 0) || (unit === 'pct' && !(margin > 0))) return '';
  const pnl = unit === 'usdc' ? value : (value / 100) * margin;
  const price = entry + (side === 'long' ? pnl : -pnl) / size;
  return price > 0 ? priceText(price) : '';
}

/** Cleared, or never filled in. */
export const isLegEmpty = ({ px, pnl, edited }: TpslLegInput): boolean =>
  !px.trim() && !(edited === 'pnl' && pnl.trim());

/** As an order takes it; null for what is no price. */
export function legPrice({ px }: Pick<TpslLegInput, 'px'>): string | null {
  const text = normalizeDecimalInput(px);
  return text !== null && Number(text) > 0 ? text : null;
}

/** Why a leg cannot be armed, as the key of a text. */
export type LegProblem = `tpsl.${
  'invalidPnl' | 'invalidPrice' | 'triggerShouldBeHigher' | 'triggerShouldBeLower'}`;

/** @param mark 0 while it is not known */
export function legProblem(
  kind: BracketKind,
  leg: TpslLegInput,
  side: 'long' | 'short',
  mark: number,
): LegProblem | null {
  if (isLegEmpty(leg)) return null;
  const price = legPrice(leg);
  if (price === null) {
    const isPnlUnreadable =
      leg.edited === 'pnl' && parseDecimalInput(leg.pnl, { signed: true }) === null;
    return isPnlUnreadable ? 'tpsl.invalidPnl' : 'tpsl.invalidPrice';
  }
  return sideProblem(kind, Number(price), side, mark);
}

/** A stop on the wrong side of the mark would fire at once: the venue refuses it. */
export function sideProblem(
  kind: BracketKind,
  price: number,
  side: 'long' | 'short',
  mark: number,
): LegProblem | null {
  if (!(mark > 0)) return null;
  const isAbove = (kind === 'tp') === (side === 'long');
  if (isAbove) return price > mark ? null : 'tpsl.triggerShouldBeHigher';
  return price < mark ? null : 'tpsl.triggerShouldBeLower';
}
