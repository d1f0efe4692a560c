import { UserError, type UserErrorCode } from '@/i18n/userError';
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
    filled:
      'Your earlier Spot order was already executed at the venue — nothing new was placed. Check Holdings, then tap again if you want another order.',
    resting:
      'Your earlier Spot order is resting at the venue — nothing new was placed. Check Open Orders, then tap again if you want another order.',
    fired:
      'Your earlier Spot order resolved at the venue — nothing new was placed. Check Open Orders and Holdings, then tap again if you want another order.',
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
    // "Not executed" would make the user buy the filled part again.
    if (partial) return new Error(reason);
    const [name, hint] = NOT_EXECUTED[kind];
    return refusal(
      kind,
      'NotExecuted',
      `Your earlier ${name} was not executed (${reason}) — tap again ${hint}.`,
      { reason },
    );
  }
  const { status, warning } = result;
  return refusal(kind, CODES[status], SENTENCES[kind][status], undefined, warning);
}

function refusal(
  kind: IntentKind,
  ending: 'NotExecuted' | (typeof CODES)[keyof typeof CODES],
  message: string,
  params?: { reason: string },
  tail?: string,
): Error {
  if (kind === 'Spot') return new Error(message);
  const code: UserErrorCode = `prior${kind}${ending}`;
  return new UserError(code, message, params, tail);
}
