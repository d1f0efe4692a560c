import { UserError, type UserErrorCode } from '@/i18n/userError';
import { readPriceField, type PriceFieldRead } from '../boxReadings';
import type { ConditionalTrigger } from '../intent';

export interface ConditionalBlock {
  reason: keyof typeof REASONS;
  /** The price step that an off-tick price misses. */
  tick?: string;
}

export type ConditionalRead = {
  stop: PriceFieldRead;
  limit: PriceFieldRead;
  /** What is missing or wrong, at most once for each box. */
  blocks: readonly ConditionalBlock[];
  /** Null while there are blocks. */
  trigger: ConditionalTrigger | null;
};

interface ConditionalBoxes {
  stopPx: string;
  exec: 'market' | 'limit';
  limitPx: string;
  /** 0 when unknown. */
  markPx: number;
  /** When the mark arrived, in epoch milliseconds. */
  markAt?: number;
  szDecimals?: number;
}

const REASONS = {
  stopEmpty: ['orderForm.stopEmpty', 'Enter a stop price.'],
  stopInvalid: ['orderForm.stopInvalid', 'Enter a valid stop price.'],
  stopOffTick: ['orderForm.stopOffTick', 'Stop price must be a multiple of the tick size.'],
  stopEqualsMark: ['orderForm.stopEqualsMark', 'Stop price must differ from the mark price.'],
  limitEmpty: ['orderForm.condLimitEmpty', 'Enter a limit price.'],
  limitInvalid: ['orderForm.condLimitInvalid', 'Enter a valid limit price.'],
  limitOffTick: ['orderForm.condLimitOffTick', 'Limit price must be a multiple of the tick size.'],
} as const satisfies Record<string, readonly [UserErrorCode, string]>;

/** On which side of the mark the stop lies does not matter here: the placer reads it from there. */
export function readConditional(boxes: ConditionalBoxes): ConditionalRead {
  const { exec, markPx, markAt, szDecimals } = boxes;
  const stop = readPriceField(boxes.stopPx, szDecimals);
  const limit: PriceFieldRead =
    exec === 'limit' ? readPriceField(boxes.limitPx, szDecimals) : { state: 'empty' };
  const stopBlock = stopBlockOf(stop, markPx);
  const limitBlock = exec === 'limit' ? limitBlockOf(limit) : null;
  const blocks = [stopBlock, limitBlock].filter((block) => block !== null);
  const mark = markPx > 0 && { markPx, ...(Number.isFinite(markAt) && { markAt }) };
  const trigger =
    stop.state === 'valid' && blocks.length === 0
      ? {
          triggerPx: stop.text,
          exec,
          ...mark,
          ...(limit.state === 'valid' && { limitPx: limit.text }),
        }
      : null;
  return { stop, limit, blocks, trigger };
}

function stopBlockOf(stop: PriceFieldRead, markPx: number): ConditionalBlock | null {
  if (stop.state === 'empty') return { reason: 'stopEmpty' };
  if (stop.state === 'invalid') return { reason: 'stopInvalid' };
  if (stop.state === 'offTick') return { reason: 'stopOffTick', tick: stop.tick };
  return markPx > 0 && stop.value === markPx ? { reason: 'stopEqualsMark' } : null;
}

function limitBlockOf(limit: PriceFieldRead): ConditionalBlock | null {
  if (limit.state === 'empty') return { reason: 'limitEmpty' };
  if (limit.state === 'invalid') return { reason: 'limitInvalid' };
  return limit.state === 'offTick' ? { reason: 'limitOffTick', tick: limit.tick } : null;
}

export function conditionalBlockError({ reason, tick }: ConditionalBlock): UserError {
  const [code, message] = REASONS[reason];
  return new UserError(code, message, tick === undefined ? undefined : { tick });
}
