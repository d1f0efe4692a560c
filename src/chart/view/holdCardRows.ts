/*
 * Prepares a card about one candle: its figures as texts, and its place over the plot. The two
 * halves are independent of each other. For the place, the height of the pane picks a one-column
 * or a two-column card, then x picks the side away from the candle, and a single column on the
 * left also gives way to the position's chips.
 */
import { fmtPrice } from '@/lib/priceFormat';
import type { Candle } from '@/venue/candles/candle';
import { fmtVol2, holdCardTime } from '../model/chartFormats';

const HOLD_CARD_WIDTH_PX = 116;
const HOLD_CARD_HEIGHT_PX = 156;
const HOLD_CARD_TOP_PX = 8;
const HOLD_CARD_RIGHT_CLEAR_PX = 100;
const SIDE_PX = 10;

/** The figures of a candle, by the names of their texts. */
export function holdCardRows(candle: Candle, decimals: number, intraday: boolean) {
  const { time, open, high, low, close, volume } = candle;
  // A close equal to the open counts as up and gets a plus sign.
  const isUp = close >= open;
  const sign = isUp ? '+' : '-';
  // Kept without its sign, which is put in front of the text: open 200 and close 190 give -10 and
  // -5.00%.
  const change = Math.abs(close - open);
  // Divides by open, so the rows ask for open > 0 first and show a dash otherwise.
  const share = (part: number) => `${((part / open) * 100).toFixed(2)}%`;
  const price = (value: number) => fmtPrice(value, decimals);
  return [
    { name: 'time', value: holdCardTime(time, intraday) },
    { name: 'open', value: price(open) },
    { name: 'high', value: price(high) },
    { name: 'low', value: price(low) },
    { name: 'close', value: price(close) },
    { name: 'chg', value: `${sign}${price(change)}`, isUp },
    { name: 'chgPct', value: open > 0 ? `${sign}${share(change)}` : '—', isUp },
    { name: 'range', value: open > 0 ? share(high - low) : '—' },
    { name: 'vol', value: fmtVol2(volume) },
    { name: 'txn', value: fmtVol2(volume * close) },
  ] as const;
}

export interface HoldCardRoom {
  /** Of the candle: the card stands on the other side. */
  x: number;
  plotW: number;
  paneH: number;
  /** The position's chips stand on the left, too. */
  positionBand: { top: number; bottom: number } | null;
}

export function holdCardPlace(room: HoldCardRoom) {
  const isLow = room.paneH < HOLD_CARD_HEIGHT_PX;
  return isLow ? lowCardPlace(room) : highCardPlace(room);
}

/** In a low chart the rows stand in two columns. */
function lowCardPlace({ x, plotW }: HoldCardRoom) {
  const width = 2 * HOLD_CARD_WIDTH_PX;
  const isLeft = x > plotW / 2;
  return { left: isLeft ? SIDE_PX : plotW - width - SIDE_PX, top: 0, width };
}

function highCardPlace({ x, plotW, paneH, positionBand }: HoldCardRoom) {
  const width = HOLD_CARD_WIDTH_PX;
  // A candle exactly in the middle sends the card to the right. With plotW 390 its left is 390 -
  // 116 - 100 = 174; below a plotW of 226 it stays at 10.
  if (x <= plotW / 2) {
    const left = plotW - HOLD_CARD_WIDTH_PX - HOLD_CARD_RIGHT_CLEAR_PX;
    return { left: Math.max(SIDE_PX, left), top: HOLD_CARD_TOP_PX, width };
  }
  // The card spans 8 to 164, and a band that only touches one of these edges is not in the way.
  const isInWay =
    positionBand !== null &&
    positionBand.bottom > HOLD_CARD_TOP_PX &&
    positionBand.top < HOLD_CARD_TOP_PX + HOLD_CARD_HEIGHT_PX;
  if (!isInWay) return { left: SIDE_PX, top: HOLD_CARD_TOP_PX, width };
  // The limit wins over the gap below the band: in a pane of 300 a band that ends at 150 asks for
  // 156, but the card stops at 300 - 156 - 4 = 140.
  const lowest = Math.max(HOLD_CARD_TOP_PX, paneH - HOLD_CARD_HEIGHT_PX - 4);
  return { left: SIDE_PX, top: Math.min(positionBand.bottom + 6, lowest), width };
}
