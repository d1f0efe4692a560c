/*
 * Places the user's own trading on a picture of the chart that is already laid out.
 * layoutChartOverlays takes the scale and the candle glyphs from the model, lets the selectors of
 * the overlays folder filter and word the raw rows, and turns the prices that remain into heights.
 * Orders and a liquidation price outside the pane are dropped, while badges are pushed back into
 * it. The badges that come out can then be given to clearOfBadges, which finds a price text a
 * place that does not cover them.
 */
import { clamp } from '@/lib/clamp';
import { qel } from '@/ui/tokens';
import type { Candles } from '@/venue/candles/candle';
import { DEFAULT_CHART_OVERLAY_PREFS, type ChartOverlays } from '../overlays/chartOverlays';
import { markersToSlots } from '../overlays/fillMarkers';
import { selectOpenOrderLines } from '../overlays/openOrderLines';
import { liquidationChip, positionChip } from '../overlays/positionChips';
import type { CandleGlyph, ChartModel } from './chartModel';
import { toneColor } from './subPane';

export const MARKER_SIZE_PX = 14;
const MARKER_GAP_PX = 3;

export interface OrderLayout {
  oid: number;
  y: number;
  color: string;
  chipText: string;
  priceText: string;
}

export interface BadgeLayout {
  key: string;
  /**
   * The left edge, not the middle as in PricePlace.
   */
  x: number;
  top: number;
  color: string;
  letter: 'S' | 'B';
}

/** Where on a picture of the chart the user's own trading stands. */
export interface ChartOverlayLayout {
  orders: OrderLayout[];
  badges: BadgeLayout[];
  /** There is a position to tell of. */
  position: boolean;
  /**
   * Null when the kind is switched off, when there is no price, and when the price lies outside
   * the pane.
   */
  liq: { y: number; text: string } | null;
}

export interface OverlayTexts {
  limit: string;
  order: string;
  pnl: string;
  liq: string;
}

interface OverlayInput {
  /** What is drawn. */
  model: ChartModel;
  /** What it was made of. */
  candles: Candles;
  /**
   * In seconds, and used only to tell where the last candle ends when no later one is loaded.
   */
  axisStep: number | null;
  /** The picture is an old one: its trades would mislead. */
  isExpired: boolean;
  overlays: ChartOverlays;
  coin: string;
  decimals: number;
  texts: OverlayTexts;
}

export function layoutChartOverlays({
  model,
  candles,
  axisStep,
  isExpired,
  overlays,
  coin,
  decimals,
  texts,
}: OverlayInput): ChartOverlayLayout {
  const { prefs = DEFAULT_CHART_OVERLAY_PREFS, basicRows, triggers, markers, position } = overlays;
  const { szDecimals } = overlays;
  // Height 0 is the top of the pane, so the first of the two is the higher price.
  const [top, bottom] = [model.priceAt(0), model.priceAt(model.paneH)];
  const isInPane = ({ price }: { price: number }) => price >= bottom && price <= top;
  // A label that is not listed here is the venue's own wording and is shown unchanged.
  const typeTexts: Record<string, string> = { Limit: texts.limit, Order: texts.order };

  const lines = prefs.openOrders
    ? selectOpenOrderLines(basicRows, triggers, coin, { szDecimals, dec: decimals })
    : [];
  const liq = prefs.liquidation ? liquidationChip(position, decimals, texts.liq) : null;
  // Slot indexes count within model.c and are used below on model.items, so both must keep the
  // same order. The candle just after the view closes the last slot; without it a fill later than
  // the view would land on the last visible candle.
  const slots =
    prefs.orderHistory && !isExpired
      ? markersToSlots(markers, model.c, {
          stepSec: axisStep,
          nextBarTime: candles[model.start + model.bars]?.time,
        })
      : [];

  return {
    orders: lines.filter(isInPane).map(({ oid, price, tone, typeLabel, sizeText, priceText }) => ({
      oid,
      y: model.y(price),
      color: qel[tone],
      chipText: [typeTexts[typeLabel] ?? typeLabel, sizeText].filter(Boolean).join(' '),
      priceText,
    })),
    badges: slots.flatMap(({ index, soldBy, boughtBy }) => {
      const glyph = model.items[index]!;
      return [
        ...(soldBy === undefined ? [] : [soldBadge(soldBy, glyph)]),
        ...(boughtBy === undefined ? [] : [boughtBadge(boughtBy, glyph, model.paneH)]),
      ];
    }),
    position:
      prefs.position && positionChip(position, szDecimals, { pnlLabel: texts.pnl }) !== null,
    liq: liq && isInPane(liq) ? { y: model.y(liq.price), text: liq.text } : null,
  };
}

/** Above the candle, and never above the pane. */
const soldBadge = (oid: number, { x, wickTop }: CandleGlyph): BadgeLayout => ({
  key: `s${oid}`,
  x: x - MARKER_SIZE_PX / 2,
  top: Math.max(0, wickTop - MARKER_GAP_PX - MARKER_SIZE_PX),
  color: toneColor(false),
  letter: 'S',
});

/**
 * Below the candle, and never below the pane: with a pane of 200 and a wick that ends at 190, the
 * top is 186 and not 193.
 */
const boughtBadge = (oid: number, { x, wickBot }: CandleGlyph, paneH: number): BadgeLayout => ({
  key: `b${oid}`,
  x: x - MARKER_SIZE_PX / 2,
  top: Math.min(paneH - MARKER_SIZE_PX, wickBot + MARKER_GAP_PX),
  color: toneColor(true),
  letter: 'B',
});

/** The text of a price in the chart: how high it is, and half of its width at the widest. */
const PRICE_LINE_PX = 14;
const PRICE_REACH_PX = 24;

interface PricePlace {
  /** Of its middle. */
  x: number;
  top: number;
}

/** A place for a price that would cover badges: past them, and beside them where the pane ends. */
export function clearOfBadges(
  { x, top }: PricePlace,
  way: 'up' | 'down',
  { badges, paneH }: { badges: readonly BadgeLayout[]; paneH: number },
): PricePlace {
  // Half a text and half a badge make 31, so only badges whose middle is nearer than that to the
  // price's can be covered.
  const near = badges.filter(
    (badge) => Math.abs(badge.x + MARKER_SIZE_PX / 2 - x) < PRICE_REACH_PX + MARKER_SIZE_PX / 2,
  );
  // Text and badge are equally high, so tops 14 apart only touch.
  const coveredAt = (at: number) => near.find((badge) => Math.abs(badge.top - at) < PRICE_LINE_PX);
  // Each pass lands 15 from the badge it met, always the same way, so it gets further every time
  // and the loop ends. Going up from 100, a badge at 95 moves the text to 80.
  let free = top;
  for (let badge = coveredAt(free); badge; badge = coveredAt(free)) {
    free = badge.top + (PRICE_LINE_PX + 1) * (way === 'up' ? -1 : 1);
  }
  // The fallback when the way past the badges leaves the pane: the wanted height, held inside,
  // with the widest text ending at the badge's left edge.
  const edge = clamp(top, 0, paneH - PRICE_LINE_PX);
  if (free >= 0 && free <= paneH - PRICE_LINE_PX) return { x, top: free };
  const beside = coveredAt(edge);
  return { x: beside ? beside.x - PRICE_REACH_PX : x, top: edge };
}
