import { visibleName } from '@/lib/visibleName';
import type { LedgerUpdate } from '@/venue/history/ledger';

type Delta = LedgerUpdate['delta'];

/** How the venue names the main perpetual dex and the spot wallet. */
export const MAIN_DEX = '';
export const SPOT_WALLET = 'spot';

/** Their hash names a transaction that the venue's explorer can show. */
const HL_TX_LEDGER_TYPES: readonly string[] = [
  'vaultDeposit',
  'vaultWithdraw',
  'internalTransfer',
  'accountClassTransfer',
  'spotTransfer',
  'send',
];

const AMOUNT = /^-?(?:\d+(?:\.\d*)?|\.\d+)$/;

/** Where a `send` came from and went to. */
export interface SendEnds {
  sourceDex: string;
  destinationDex: string;
  isFromUser: boolean;
  isToUser: boolean;
}

/** What both lists say of an update in the same way. */
export const rowHead = ({ time, hash, delta }: LedgerUpdate) => ({
  time,
  hash,
  hlTx: HL_TX_LEDGER_TYPES.includes(delta.type),
});

/** Without its sign, which a row takes from its direction. Fails with anything but an amount. */
export function amountOf(value: unknown, field: string): number {
  const text = typeof value === 'number' ? String(value) : value;
  if (typeof text !== 'string' || !AMOUNT.test(text.trim())) {
    throw refusal(`${field} without its amount — not evidence`);
  }
  return Math.abs(Number(text));
}

export const tokenOf = ({ token }: Delta): string =>
  typeof token === 'string' ? visibleName(token) : '';

/** @param user in lower case */
export const isUser = (value: unknown, user: string): boolean =>
  typeof value === 'string' && value.toLowerCase() === user;

export function sendEnds(user: string, delta: Delta): SendEnds {
  const { sourceDex, destinationDex } = delta;
  if (
    typeof sourceDex !== 'string' ||
    typeof destinationDex !== 'string' ||
    typeof delta.user !== 'string' ||
    typeof delta.destination !== 'string'
  ) {
    throw refusal('send without its dex fields / endpoints — not evidence');
  }
  return {
    sourceDex,
    destinationDex,
    isFromUser: isUser(delta.user, user),
    isToUser: isUser(delta.destination, user),
  };
}

export const refusal = (why: string): Error => new Error(`userNonFundingLedgerUpdates: ${why}`);
