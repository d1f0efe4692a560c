import type { Translate } from '@/i18n/keys';
import { groupedDecimal } from '@/lib/groupedDecimal';
import { fmtNum, fmtPct, MINUS } from '@/lib/numberFormat';
import { fmtPriceFor, pairLabel } from '@/lib/priceFormat';

/** What a card to share shows: the result as it was at the tap. */
export interface PositionShareSnapshot {
  /** Of the market; of a holding the coin's own name. */
  symbol: string;
  side: 'long' | 'short';
  /** Null where it is not known, which only happens to closed positions. */
  leverage: number | null;
  /** In USDC. */
  pnl: number;
  /** In percent; not finite where it is not known. */
  roi: number;
  entryPx: number;
  lastPx: number;
  szDecimals?: number;
  /** Epoch milliseconds. */
  takenAtMs: number;
  closed?: { avgClosePx: number };
  /** A holding: its pair, the coin's name and how much there is of it. */
  spot?: { pair: string; base: string; total: number };
}

/** What the card and the text tell, in the order of the choices. */
export const SHARE_INFOS = ['pnl', 'roi', 'both'] as const;
export type ShareInfo = (typeof SHARE_INFOS)[number];

/** Designs of the card. A closed position has the first one alone. */
export const CARD_VARIANTS = 3;

export function fmtCardPnl(pnl: number): string {
  if (!Number.isFinite(pnl)) return '—';
  return `${pnl > 0 ? '+' : pnl < 0 ? MINUS : ''}${groupedDecimal(Math.abs(pnl), 2)}`;
}

const fmtCardRoi = (roi: number): string => (Number.isFinite(roi) ? fmtPct(roi) : '--');

interface CardFigure {
  text: string;
  unit?: string;
}

/** The large figure of a card, and the one under it. */
export function cardFigures(
  { pnl, roi, closed }: PositionShareSnapshot,
  info: ShareInfo,
): { hero: CardFigure; secondary?: CardFigure; tone: 'up' | 'down' } {
  const tone = pnl >= 0 ? 'up' : 'down';
  const profit = { text: fmtCardPnl(pnl), unit: 'USDC' };
  const share = { text: fmtCardRoi(roi) };
  if (info === 'pnl') return { hero: profit, tone };
  if (info === 'roi') return { hero: share, tone };
  return closed
    ? { hero: profit, secondary: share, tone }
    : { hero: share, secondary: profit, tone };
}

export const sharePrice = ({ szDecimals, spot }: PositionShareSnapshot, price: number): string =>
  fmtPriceFor(price, szDecimals, spot ? 'spot' : 'perp');

export const shareTotal = (total: number): string => fmtNum(total, 8);

const TEXTS = {
  open: { pnl: 'shareTextPnl', roi: 'shareTextRoi', both: 'shareTextBoth' },
  closed: { pnl: 'shareTextClosedPnl', roi: 'shareTextClosedRoi', both: 'shareTextClosedBoth' },
  spot: { pnl: 'shareTextSpotPnl', roi: 'shareTextSpotRoi', both: 'shareTextSpotBoth' },
} as const;

/** The result in one line, with a link. */
export function buildShareText(
  snapshot: PositionShareSnapshot,
  info: ShareInfo,
  url: string,
  t: Translate,
): string {
  const { symbol, leverage, pnl, roi, entryPx, lastPx, closed, spot } = snapshot;
  const side = t(snapshot.side === 'short' ? 'qel:terminal.short' : 'qel:terminal.long');
  const kind = spot ? 'spot' : closed ? 'closed' : 'open';
  return t(`qel:positionShare.${TEXTS[kind][info]}`, {
    pair: spot?.pair ?? pairLabel(symbol),
    side,
    lev: leverage ?? '',
    sideLev: leverage === null ? side : `${side} ${leverage}x`,
    pnl: fmtCardPnl(pnl),
    roi: fmtCardRoi(roi),
    entry: sharePrice(snapshot, entryPx),
    last: sharePrice(snapshot, lastPx),
    close: sharePrice(snapshot, closed?.avgClosePx ?? lastPx),
    total: shareTotal(spot?.total ?? 0),
    base: spot?.base ?? '',
    url,
  });
}
