import { clamp } from '@/lib/clamp';
import { MINUS } from '@/lib/numberFormat';
import { fmtPrice } from '@/lib/priceFormat';

/** Between the pill and what it keeps clear of. */
const QUICK_PILL_GAP = 2;

interface Box {
  top: number;
  height: number;
}

/** The offer to place an order at the price of the crosshair. */
export interface QuickOrderPill {
  /** In the pane, as all places here. */
  y: number;
  price: number;
  priceText: string;
  pctText: string;
}

interface PillRoom {
  crossY: number;
  paneH: number;
  pillH: number;
  /** A price on the other side of a power of ten has others than the last one. */
  decimalsOf: (price: number) => number;
  /** The chips that must stay readable. The first that is in the way is passed first. */
  avoid: readonly Box[];
}

/** Null where there is no price to order at, or no room. */
export function quickOrderPill(
  crossPrice: number,
  lastPrice: number,
  { crossY, paneH, pillH, decimalsOf, avoid }: PillRoom,
): QuickOrderPill | null {
  const decimals = decimalsOf(crossPrice);
  const price = Number(crossPrice.toFixed(decimals));
  if (!(price > 0) || !(lastPrice > 0) || pillH > paneH) return null;
  const home = clamp(crossY - pillH / 2, 0, paneH - pillH);
  const above = freePlace(home, pillH, avoid, (box) => box.top - QUICK_PILL_GAP - pillH);
  const below = freePlace(home, pillH, avoid, (box) => box.top + box.height + QUICK_PILL_GAP);
  const places = [above, below].filter((y) => y !== null && y >= 0 && y + pillH <= paneH);
  const [y = home] = (places as number[]).sort((a, b) => Math.abs(a - home) - Math.abs(b - home));
  return {
    y,
    price,
    priceText: fmtPrice(price, decimals),
    pctText: fmtSignedPct(((price - lastPrice) / lastPrice) * 100),
  };
}

/** Goes past one box after the other, always to the same side. */
function freePlace(
  home: number,
  pillH: number,
  boxes: readonly Box[],
  past: (box: Box) => number,
): number | null {
  let y = home;
  for (let moves = 0; moves <= boxes.length; moves += 1) {
    const inWay = boxes.find(
      ({ top, height }) => y < top + height + QUICK_PILL_GAP && y + pillH + QUICK_PILL_GAP > top,
    );
    if (!inWay) return y;
    y = past(inWay);
  }
  return null;
}

const fmtSignedPct = (percent: number): string =>
  `${percent < 0 ? MINUS : '+'}${Math.abs(percent).toFixed(2)}%`;
