import { UserError } from '@/i18n/userError';
import { parseDecimalInput } from '@/lib/priceFormat';
import { costFromAmount, notionalFromAmount, shareOfPosition } from './amount/sizing';
import { readRiskField } from './boxReadings';
import { conditionalBlockError, readConditional } from './conditional/conditional';
import type { OneTapIntent, ReduciblePosition, SizingUnit, TwapIntent } from './intent';
import { readSlippage } from './slippage';
import { ticketProblems } from './ticketProblems';
import { twapTimeInBand } from './twap/twapTime';

/** What stands in the boxes of a ticket. */
export interface OrderFormFields {
  type: OneTapIntent['type'];
  price: string;
  /** In place of a percentage: the amount that it stands for. */
  amount: string;
  unit: SizingUnit;
  /** The percentage in the amount box; 0 when it holds a number. */
  pct: number;
  reduceOnly: boolean;
  leverage: number;
  /** 0 when unknown. */
  lastPrice: number;
  position: ReduciblePosition | null;
  slippageOn: boolean;
  slipPct: string;
  tpslOn: boolean;
  tp: string;
  sl: string;
  stopPx?: string;
  condExec?: 'market' | 'limit';
  condLimitPx?: string;
  markPx?: number;
  markAt?: number;
  szDecimals?: number;
}

/**
 * Refuses what cannot be read. Missing amounts and prices go through: the placer knows what they
 * mean.
 */
export function buildOrderFormIntent(fields: OrderFormFields): OneTapIntent {
  const { type, tpslOn, lastPrice } = fields;
  const protection = {
    ...readProtection('tpPx', tpslOn ? fields.tp : '', ticketProblems.tpInvalid),
    ...readProtection('slPx', tpslOn ? fields.sl : '', ticketProblems.slInvalid),
  };
  const slippage = readSlippage({ on: fields.slippageOn, type, text: fields.slipPct });
  if (slippage.blocked) throw ticketProblems.slippageInvalid();

  if (type === 'Market') {
    const terms = { limitPx: 0, ...sizeAt(lastPrice, fields) };
    const { frac } = slippage;
    return { type, ...terms, ...protection, ...(frac !== undefined && { slippageFrac: frac }) };
  }
  if (type === 'Limit') {
    const limitPx = parseDecimalInput(fields.price) ?? 0;
    return { type, limitPx, ...sizeAtLimit(limitPx || lastPrice, fields), ...protection };
  }
  const trigger = readStop(fields);
  const limitPx = parseDecimalInput(trigger.limitPx ?? '') ?? 0;
  const price = limitPx || Number(trigger.triggerPx);
  return { type, limitPx, ...sizeAt(price, fields), ...protection, trigger };
}

/** Always sized at the last price. */
export function buildTwapIntent(
  fields: SizeFields & Pick<OrderFormFields, 'lastPrice'> & { twapMinutes?: number },
): TwapIntent {
  const { twapMinutes, lastPrice } = fields;
  if (!twapTimeInBand(twapMinutes)) {
    throw new UserError('twapTimeBand', 'Set a total time between 5 min and 7 days.');
  }
  return { type: 'TWAP', limitPx: 0, ...sizeAt(lastPrice, fields), twapMinutes };
}

function readProtection(name: 'tpPx' | 'slPx', typed: string, refusal: () => UserError) {
  const read = readRiskField(typed);
  if (read.state === 'invalid') throw refusal();
  return read.state === 'valid' ? { [name]: read.value } : {};
}

function readStop({ stopPx = '', condExec = 'limit', condLimitPx = '', ...rest }: OrderFormFields) {
  const { markPx = 0, markAt, szDecimals } = rest;
  const boxes = { stopPx, exec: condExec, limitPx: condLimitPx, markPx, markAt, szDecimals };
  const { trigger, blocks } = readConditional(boxes);
  if (!trigger) throw conditionalBlockError(blocks[0]!);
  return trigger;
}

type SizeFields = Pick<
  OrderFormFields,
  'amount' | 'unit' | 'pct' | 'reduceOnly' | 'leverage' | 'position'
>;

function sizeAt(price: number, fields: SizeFields) {
  const { unit, leverage, reduceOnly } = fields;
  const amount = parseDecimalInput(fields.amount) ?? 0;
  const sizeCoin = coinQuantityForIntent({ ...fields, amount });
  return {
    notionalUsdc: notionalFromAmount(unit, amount, price, leverage),
    costUsdc: costFromAmount(unit, amount, price, leverage),
    ...(sizeCoin !== undefined && { sizeCoin }),
    reduceOnly,
  };
}

/**
 * With a share of the balance left as a value: it may execute at once, far above its limit, and the same
 * coins would be several times the share that was chosen.
 */
function sizeAtLimit(price: number, fields: SizeFields): ReturnType<typeof sizeAt> {
  const { sizeCoin, ...value } = sizeAt(price, fields);
  const isShareOfBalance = fields.pct > 0 && !fields.reduceOnly;
  return sizeCoin === undefined || isShareOfBalance ? value : { ...value, sizeCoin };
}

/** The size, where the ticket fixes it in coins: a share of the position, or an amount in coins. */
export function coinQuantityForIntent({
  unit,
  amount,
  pct,
  reduceOnly,
  position,
}: Omit<SizeFields, 'amount' | 'leverage'> & { amount: number }): number | undefined {
  if (reduceOnly && position && position.size > 0 && pct > 0) return shareOfPosition(position, pct);
  return unit === 'coin' && amount > 0 ? amount : undefined;
}
