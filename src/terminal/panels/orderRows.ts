import type { OrderListRow } from '@/core/overlay/overlay';
import type { Translate } from '@/i18n/keys';
import { orderTypeWord } from '@/i18n/orderTypeWord';
import { triggerConditionText } from '@/i18n/triggerConditionText';
import { fmtUsd } from '@/lib/numberFormat';
import { fmtPriceFor } from '@/lib/priceFormat';
import { firedConditionalEntry } from '@/positions/list/orderRounds';
import { formatHlSize } from '@/signing/actions/venueNumber';
import type { BasicOrderRow, TriggerOrderRow } from '@/venue/orders/openOrderRows';
import type { VenueOpenOrders } from '@/venue/orders/venueOpenOrders';

/** An order of the Basic list, ready to be drawn. */
export interface BasicOrder {
  symbol: string;
  isBuy: boolean;
  /** Null until the venue has given it one: it cannot be cancelled before. */
  venueOrderId: string | null;
  /** A resting limit order that can be given another price or size. */
  isEditable: boolean;
  typeTag: string;
  priceText: string;
  qtyText: string;
  filledText: string;
  notionalText: string;
}

const UNKNOWN = '—';
/** No market of the venue has smaller parts of a coin. */
const SIZE_DECIMALS = 8;
const sizeText = (size: number): string => formatHlSize(size, SIZE_DECIMALS);

/** The backend says "buy" and "sell", rows of the app's own "long" and "short". */
const isSell = ({ side }: Pick<OrderListRow, 'side'>): boolean =>
  side === 'sell' || side === 'short';

export function dbBasicRow(
  row: OrderListRow,
  venue: Pick<VenueOpenOrders, 'basicOrigSz' | 'basicFilledSz'>,
  t: Translate,
  szDecimals?: number,
): BasicOrder {
  const oid = Number(row.venueOrderId || NaN);
  const isFired = firedConditionalEntry(row, venue);
  const isMarket = isFired && row.triggerIsMarket === true;
  const price = Number(row.limitPrice ?? NaN);
  const sizeByValue = szDecimals === undefined ? NaN : Number(row.notional) / price;
  const size = venue.basicOrigSz.get(oid) ?? sizeByValue;
  const filled = venue.basicFilledSz.get(oid);
  return {
    symbol: row.symbol,
    isBuy: !isSell(row),
    venueOrderId: row.venueOrderId || null,
    isEditable: row.orderType === 'limit' && Boolean(row.venueOrderId),
    typeTag: typeTag(t, row.orderType, { isMarket, isLimit: isFired || row.orderType === 'limit' }),
    priceText: isMarket || !(price > 0) ? t('qel:terminal.market') : fmtPriceFor(price, szDecimals),
    qtyText:
      size > 0 && Number.isFinite(size) ? formatHlSize(size, szDecimals ?? SIZE_DECIMALS) : UNKNOWN,
    filledText: filled !== undefined ? sizeText(filled) : row.filledSize || '0',
    notionalText: fmtUsd(row.notional),
  };
}

export function venueBasicRow(
  row: BasicOrderRow,
  symbol: string,
  t: Translate,
  szDecimals?: number,
): BasicOrder {
  const { oid, isBuy, orderType, execution } = row;
  const isMarket = execution === 'market';
  const price = Number(row.limitPx);
  const [full, left] = [Number(row.origSz), Number(row.sz)];
  return {
    symbol,
    isBuy,
    venueOrderId: String(oid),
    isEditable: false,
    typeTag: typeTag(t, orderType, { isMarket, isLimit: execution === 'limit' }),
    priceText: isMarket
      ? t('qel:terminal.market')
      : price > 0
        ? fmtPriceFor(price, szDecimals)
        : UNKNOWN,
    qtyText: full > 0 ? sizeText(full) : UNKNOWN,
    filledText: left >= 0 && left <= full ? sizeText(full - left) : UNKNOWN,
    notionalText: !isMarket && price > 0 && full > 0 ? fmtUsd(price * full) : UNKNOWN,
  };
}

function typeTag(
  t: Translate,
  orderType: string,
  { isMarket, isLimit }: { isMarket: boolean; isLimit: boolean },
): string {
  if (isMarket) return t('qel:terminal.market');
  return isLimit ? t('qel:terminal.limit') : orderTypeWord(orderType, t) || t('qel:terminal.order');
}

/** An order that waits for a price, ready to be drawn. */
export interface ConditionalOrder {
  amountText: string;
  priceText: string;
  conditionText: string;
}

export function conditionalOrder(
  { execution, triggerCondition, ...row }: TriggerOrderRow,
  t: Translate,
  szDecimals?: number,
): ConditionalOrder {
  const isLimit = execution === 'limit';
  const limitPx = isLimit ? Number(row.limitPx) : 0;
  const [size, triggerPx] = [Number(row.sz), Number(row.triggerPx)];
  return {
    amountText:
      size === 0
        ? t('qel:terminal.fullPosition')
        : fmtUsd(size * (limitPx > 0 ? limitPx : triggerPx)),
    priceText:
      limitPx > 0
        ? fmtPriceFor(limitPx, szDecimals)
        : t(isLimit ? 'qel:terminal.limit' : 'qel:terminal.market'),
    conditionText: triggerConditionText(triggerCondition, t) || fmtPriceFor(triggerPx, szDecimals),
  };
}
