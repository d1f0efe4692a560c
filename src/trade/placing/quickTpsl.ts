import type { UserError } from '@/i18n/userError';
import { readPriceField } from '../ticket/boxReadings';
import type { OrderSide } from '../ticket/intent';
import { tpslRefusal } from './tpslRefusal';

export type QuickTpslProblem =
  | { kind: 'invalid' }
  | { kind: 'offTick'; tick: string }
  /** Not where a take profit or stop loss of this side has to be. */
  | { kind: 'side'; error: UserError };

export interface QuickTpslRead {
  /** Null: nothing is wrong with the box. */
  tp: QuickTpslProblem | null;
  sl: QuickTpslProblem | null;
  blocked: boolean;
}

interface QuickTpslBoxes {
  on: boolean;
  tp: string;
  sl: string;
  side: OrderSide;
  /** Where the position would open, if that is known. */
  refPx?: number;
  szDecimals?: number;
}

export function readQuickTpsl({ on, side, refPx = 0, ...boxes }: QuickTpslBoxes): QuickTpslRead {
  if (!on) return { tp: null, sl: null, blocked: false };
  const problemOf = (kind: 'tp' | 'sl'): QuickTpslProblem | null => {
    const read = readPriceField(boxes[kind], boxes.szDecimals);
    if (read.state === 'invalid') return { kind: 'invalid' };
    if (read.state === 'offTick') return { kind: 'offTick', tick: read.tick };
    if (read.state === 'empty' || !(refPx > 0)) return null;
    const error =
      kind === 'tp'
        ? tpslRefusal(side, refPx, read.value)
        : tpslRefusal(side, refPx, undefined, read.value);
    return error && { kind: 'side', error };
  };
  const [tp, sl] = [problemOf('tp'), problemOf('sl')];
  return { tp, sl, blocked: tp !== null || sl !== null };
}
