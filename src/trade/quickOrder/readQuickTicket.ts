import { UserError } from '@/i18n/userError';
import { parseDecimalInput } from '@/lib/priceFormat';
import { readQuickTpsl, type QuickTpslProblem } from '../placing/quickTpsl';
import { oneMoment } from '../settings/settingsGate';
import { readPriceField } from '../ticket/boxReadings';
import { readTicket, type TicketMarket, type TicketReading } from '../ticket/readTicket';
import type { BoxProblems } from '../ticket/ticketBoxes';
import { ticketProblems } from '../ticket/ticketProblems';
import type { QuickTicket } from './quickTicket';

export interface QuickReading extends Omit<TicketReading, 'problems' | 'sides' | 'slippage'> {
  problems: BoxProblems;
  max: string;
  /** Null while there is no amount to reckon with. */
  cost: string | null;
  /** What is ordered, where the box holds a share or a margin. */
  approx?: string;
  /** Why nothing can be placed now. */
  blocked: UserError | null;
}

/** @param isHeld a change of the market's leverage or margin mode is under way or in doubt */
export function readQuickTicket(
  { side, ticket, isMarketChanged }: QuickTicket,
  market: TicketMarket,
  isHeld: boolean,
): QuickReading {
  const { sides, pct, amount, problems: ownProblems } = readTicket(ticket, market);
  const isLimit = ticket.type === 'Limit';
  const { lastPrice, szDecimals } = market;
  const limitPx = readPriceField(ticket.price, szDecimals);
  const refPx = isLimit ? (limitPx.state === 'valid' ? limitPx.value : 0) : lastPrice;

  const { tpslOn: on, tp, sl } = ticket;
  const stops = readQuickTpsl({ on, tp, sl, side, refPx, szDecimals });
  const problems: BoxProblems = {
    ...ownProblems,
    ...(stops.tp && { tp: tpslProblem(stops.tp, ticketProblems.tpInvalid) }),
    ...(stops.sl && { sl: tpslProblem(stops.sl, ticketProblems.slInvalid) }),
  };

  const hasAmount = (parseDecimalInput(amount) ?? 0) > 0;
  const reasons: [isSo: boolean, reason: () => UserError | undefined][] = [
    [market.isRestricted, notAvailable],
    [isMarketChanged, marketChanged],
    [isHeld, oneMoment],
    [isLimit && ticket.price.trim() === '', enterPrice],
    [problems.price !== undefined, () => problems.price],
    [stops.blocked, () => problems.tp ?? problems.sl],
    [problems.amount !== undefined, () => problems.amount],
    [!(lastPrice > 0), oneMoment],
    [pct > 0 && market.avbl !== null && market.avbl <= 0, depositFirst],
    // A share of a balance that nobody knows is no amount.
    [!hasAmount, enterAmount],
    [sides[side].isBlocked, ticketProblems.invalidNumber],
  ];
  return {
    pct,
    amount,
    problems,
    max: sides[side].max,
    cost: hasAmount && refPx > 0 ? sides[side].cost : null,
    approx: sides[side].approx,
    blocked: reasons.find(([isSo]) => isSo)?.[1]() ?? null,
  };
}

function tpslProblem(problem: QuickTpslProblem, invalid: () => UserError): UserError {
  if (problem.kind === 'side') return problem.error;
  return problem.kind === 'offTick' ? ticketProblems.priceOffTick(problem.tick) : invalid();
}

const notAvailable = () => new UserError('region.notAvailable', 'Not available in your region.');
const marketChanged = () =>
  new UserError(
    'quickOrder.marketChanged',
    'The market changed — open the quick order from the chart again.',
  );
const enterPrice = () => new UserError('quickOrder.enterPrice', 'Enter a limit price.');
const depositFirst = () => new UserError('terminal.depositFirst', 'Deposit funds first.');
const enterAmount = () => new UserError('quickOrder.enterAmount', 'Enter an amount.');
