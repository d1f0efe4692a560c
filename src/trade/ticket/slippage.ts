import { clamp } from '@/lib/clamp';
import { readRiskField, type RiskFieldRead } from './boxReadings';

export const SLIPPAGE_MIN_PCT = 0.1;
export const SLIPPAGE_MAX_PCT = 5;

export interface SlippageRead {
  active: boolean;
  field: RiskFieldRead;
  /** Only while active and readable. */
  effectivePct?: number;
  frac?: number;
  /** The bound that the order uses in place of what was typed. */
  clamped: 'min' | 'max' | null;
  blocked: boolean;
}

const INACTIVE: SlippageRead = {
  active: false,
  field: { state: 'empty' },
  clamped: null,
  blocked: false,
};

/** How far from the current price a market order may fill. Other types have no such limit. */
export function readSlippage(box: { on: boolean; type: string; text: string }): SlippageRead {
  if (!box.on || box.type !== 'Market') return INACTIVE;
  const field = readRiskField(box.text);
  if (field.state !== 'valid') return { active: true, field, clamped: null, blocked: true };
  const { value } = field;
  const effectivePct = clamp(value, SLIPPAGE_MIN_PCT, SLIPPAGE_MAX_PCT);
  return {
    active: true,
    field,
    effectivePct,
    frac: effectivePct / 100,
    clamped: value > SLIPPAGE_MAX_PCT ? 'max' : value < SLIPPAGE_MIN_PCT ? 'min' : null,
    blocked: false,
  };
}
