import { errors } from '@/i18n/en/qel/errors';
import type { PartialFill } from '@/i18n/sentences';
import { UserError } from '@/i18n/userError';
import type { VenueOrderResult } from '../outcome/orderResult';

export type IntentKind = 'Order' | 'Close' | 'Spot';

const SENTENCES: Record<IntentKind, Record<'filled' | 'resting' | 'fired', string>> = {
  Order: {
    filled:
      'Your earlier order was already executed at the venue — nothing new was placed. Check Positions, then tap again if you want another order.',
    resting:
      'Your earlier order is resting at the venue — nothing new was placed. Check Open Orders, then tap again if you want another order.',
    fired:
      'Your earlier Conditional order fired at the venue — nothing new was placed. Check Open Orders and Positions, then tap again if you want another order.',
  },
  Close: {
    filled:
      'Your earlier close was already executed at the venue — nothing new was placed. Check Positions, then tap again if you still want to close more.',
    resting:
      'Your earlier close is resting at the venue — nothing new was placed. Check Open Orders first.',
    fired:
      "Your earlier close's trigger fired at the venue — nothing new was placed. Check Positions first.",
  },
  Spot: {
    filled: errors.priorSpotFilled,
    resting: errors.priorSpotResting,
    fired: errors.priorSpotFired,
  },
};

const NOT_EXECUTED: Record<IntentKind, [name: string, hint: string]> = {
  Order: ['order', 'to place a new one'],
  Close: ['close', 'to close'],
  Spot: ['Spot order', 'to place a new one'],
};

const CODES = { filled: 'Filled', resting: 'Resting', fired: 'Fired' } as const;

/**
 * Refuses a new order because an earlier one has just been found at the venue: the user may not
 * want two. Says what became of the earlier one.
 */
export function priorIntentError(kind: IntentKind, result: VenueOrderResult): Error {
  if (result.status === 'error') {
    const { message: reason, partial } = result;
    if (partial) return partialFillError(kind, reason, partial);
    const [name, hint] = NOT_EXECUTED[kind];
    // Spot orders have no text of their own. A plain error would show the venue's reason alone, as
    // if the new order had been refused for it.
    return new UserError(
      kind === 'Close' ? 'priorCloseNotExecuted' : 'priorOrderNotExecuted',
      `Your earlier ${name} was not executed (${reason}) — tap again ${hint}.`,
      { reason },
    );
  }
  const { status, warning } = result;
  const message = SENTENCES[kind][status];
  return new UserError(`prior${kind}${CODES[status]}`, message, undefined, warning);
}

/** "Not executed" would make the user buy the filled part again. */
export const partialFillError = (
  kind: IntentKind,
  message: string,
  { filledSz: filled, origSz: size }: PartialFill,
): Error =>
  kind === 'Spot'
    ? new UserError('spotPartlyFilled', message, { filled, size })
    : new Error(message);
