import { depositCashCanonical, depositCashValue } from '@/funds/deposit/cash/depositCashAmount';
import type { FiatOnrampState } from '../purchase/purchaseView';

export const DEPOSIT_CASH_PROVIDER = 'MoonPay';
/** In dollars. */
export const DEPOSIT_CASH_PRESETS = [20, 100, 250, 500] as const;
/** What stays free above the panel, below the status bar. */
export const DEPOSIT_CASH_TOP_GAP = 8;

type Kind = FiatOnrampState['kind'];

const AMOUNT_KINDS: readonly Kind[] = [
  'idle',
  'inFlight',
  'paused',
  'syncing',
  'unavailable',
  'cancelled',
  'refunded',
  'abandoned',
];

/** No purchase is open: an amount can be typed. */
export const isAmountStateKind = (kind: Kind): boolean => AMOUNT_KINDS.includes(kind);

/** Such a purchase has nothing more to show. */
export const releasesViewKind = (kind: Kind): boolean =>
  kind === 'cancelled' || kind === 'refunded' || kind === 'abandoned';

/** The checkout is on its way, or open: whoever left now would come back to something else. */
export const isHandingOff = (kind: Kind): boolean => kind === 'inFlight' || kind === 'tabOpen';

export const depositCashPanelHeight = (windowHeight: number, topInset: number): number =>
  Math.max(0, Math.round(windowHeight - topInset - DEPOSIT_CASH_TOP_GAP));

export type DepositCashCta =
  | { kind: 'busy' | 'empty' }
  | { kind: 'belowMinimum'; min: string }
  /** The amount as an order carries it. */
  | { kind: 'ready'; amount: string };

export function depositCashCtaState(text: string, min: string, isBusy: boolean): DepositCashCta {
  if (isBusy) return { kind: 'busy' };
  const value = depositCashValue(text);
  if (value <= 0) return { kind: 'empty' };
  const least = Number(min);
  if (Number.isFinite(least) && least > 0 && value < least) return { kind: 'belowMinimum', min };
  return { kind: 'ready', amount: depositCashCanonical(text) };
}

/** Why nothing was opened: a key of `qel`. "down": it will not go by itself. */
export function depositCashNotice({ kind }: FiatOnrampState) {
  switch (kind) {
    case 'paused':
      return { key: 'deposit.cashPaused', tone: 'down' } as const;
    case 'syncing':
      return { key: 'deposit.cashSyncing', tone: 'sub' } as const;
    case 'unavailable':
      return { key: 'withdraw.cardUnavailable', tone: 'down' } as const;
    default:
      return null;
  }
}
