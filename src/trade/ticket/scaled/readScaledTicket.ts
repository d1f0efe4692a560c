import type { UserError } from '@/i18n/userError';
import { parseDecimalInput } from '@/lib/priceFormat';
import { priceOnTick } from '../boxReadings';
import type { ScaledIntent } from '../intent';
import type { TicketMarket } from '../readTicket';
import { ticketProblems } from '../ticketProblems';
import type { ScaledEntries } from './scaledEntries';
import { scaledCountInBand } from './scaledLadder';
import { scaledProblem, validateScaled, type ScaledIssue } from './validateScaled';

type ScaledBox = 'lower' | 'upper' | 'size' | 'count';

export interface ScaledReading {
  /** "general" belongs to no box. */
  problems: Partial<Record<ScaledBox | 'general', UserError>>;
  isBlocked: boolean;
  /** Null while a box is missing or wrong, and while the market loads. */
  intent: ScaledIntent | null;
}

const PLACE_OF_ISSUE: { [Issue in ScaledIssue]: ScaledBox | 'general' } = {
  lowerTick: 'lower',
  crossesSell: 'lower',
  lowerUpper: 'upper',
  upperTick: 'upper',
  crossesBuy: 'upper',
  size: 'size',
  rungMin: 'size',
  count: 'count',
  rangeTooNarrow: 'count',
  cost: 'general',
};

/** Whether it would trade at once is left to the tap: the market moves. */
export function readScaledTicket(
  entries: ScaledEntries,
  { szDecimals, leverage, avbl, position, isRestricted }: TicketMarket,
  symbol: string,
): ScaledReading {
  const lower = readBox(entries.lower);
  const upper = readBox(entries.upper);
  const size = readBox(entries.size);
  const count = readBox(entries.count);
  const isMissing = [lower, upper, size, count].includes(null);

  const problems: ScaledReading['problems'] = {
    ...(isWrongPrice(lower) && { lower: ticketProblems.invalidNumber() }),
    ...(isWrongPrice(upper) && { upper: ticketProblems.invalidNumber() }),
    ...(Number.isNaN(size) && { size: ticketProblems.invalidNumber() }),
    ...(Number.isNaN(count) && { count: ticketProblems.invalidNumber() }),
  };
  const note = (issue: ScaledIssue) => {
    problems[PLACE_OF_ISSUE[issue]] ??= scaledProblem(issue);
  };
  if (lower && !problems.lower && !priceOnTick(lower, szDecimals)) note('lowerTick');
  if (upper && !problems.upper && !priceOnTick(upper, szDecimals)) note('upperTick');
  if (lower && upper && lower >= upper) note('lowerUpper');
  if (size !== null && size <= 0) note('size');
  if (count !== null && !Number.isNaN(count) && !scaledCountInBand(count)) note('count');

  const isWrong = () => Object.keys(problems).length > 0;
  if (isMissing || isWrong() || szDecimals === undefined) {
    return { problems, isBlocked: isRestricted || isMissing || isWrong(), intent: null };
  }

  const { distribution, variancePct, seed } = entries;
  const spec = {
    symbol,
    lower: lower!,
    upper: upper!,
    sizeCoin: size!,
    count: count!,
    distribution,
    variancePct,
    seed,
  };
  const check = validateScaled({ ...spec, szDecimals, leverage, avbl, position });
  if (check.issue) {
    note(check.issue);
    return { problems, isBlocked: true, intent: null };
  }
  const intent: ScaledIntent = {
    type: 'Scaled',
    symbol,
    limitPx: 0,
    notionalUsdc: check.ladder.totalNotional,
    costUsdc: check.cost,
    sizeCoin: spec.sizeCoin,
    reduceOnly: false,
    scaled: spec,
  };
  return { problems, isBlocked: isRestricted, intent };
}

/** Null for an empty box, NaN for one that can't be read. */
const readBox = (typed: string): number | null =>
  typed.trim() === '' ? null : (parseDecimalInput(typed) ?? NaN);

const isWrongPrice = (price: number | null): boolean => price !== null && !(price > 0);
