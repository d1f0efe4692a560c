import type { LedgerUpdate } from '@/venue/history/ledger';
import {
  amountOf,
  isUser,
  MAIN_DEX,
  refusal,
  rowHead,
  sendEnds,
  SPOT_WALLET,
  tokenOf,
} from './ledgerDelta';

export type SpotHistoryKind =
  | 'transferIn'
  | 'transferOut'
  | 'fromFutures'
  | 'toFutures'
  | 'genesis'
  | 'stakingDeposit'
  | 'stakingWithdraw';

/** A line in the history of the spot wallet. */
export interface SpotHistoryRow {
  /** Epoch milliseconds. */
  time: number;
  hash: string;
  /** The hash can be opened in the venue's explorer. */
  hlTx: boolean;
  kind: SpotHistoryKind;
  /** The venue's name of it. */
  token: string;
  /** In the token: negative when it left the wallet. */
  amount: number;
  /** What came on top of a transfer out; null where there was none. */
  fee: number | null;
  feeToken: string;
}

type Entry = Pick<SpotHistoryRow, 'kind' | 'amount'> &
  Partial<Pick<SpotHistoryRow, 'fee' | 'token'>>;

/**
 * Null for what did not concern the spot wallet. Fails where that cannot be told for sure.
 * @param user in lower case
 */
export function mapSpotLedgerDelta(user: string, update: LedgerUpdate): SpotHistoryRow | null {
  const { delta } = update;
  const entry = entryOf(user, delta);
  return (
    entry && {
      ...rowHead(update),
      token: tokenOf(delta),
      fee: null,
      feeToken: tokenOf({ ...delta, token: delta.feeToken }),
      ...entry,
    }
  );
}

function entryOf(user: string, delta: LedgerUpdate['delta']): Entry | null {
  const { type } = delta;
  const amount = () => amountOf(delta.amount, type);
  const fee = () =>
    delta.fee === undefined || delta.fee === null ? null : amountOf(delta.fee, `${type} fee`);

  switch (type) {
    case 'spotTransfer': {
      const isIncoming = isUser(delta.destination, user);
      if (isIncoming === isUser(delta.user, user)) return null;
      return isIncoming
        ? { kind: 'transferIn', amount: amount() }
        : { kind: 'transferOut', amount: -amount(), fee: fee() };
    }
    case 'send': {
      const { sourceDex, destinationDex, isFromUser, isToUser } = sendEnds(user, delta);
      const isIncoming = destinationDex === SPOT_WALLET && isToUser;
      const isOutgoing = sourceDex === SPOT_WALLET && isFromUser;
      if (isIncoming === isOutgoing) return null;
      if (isIncoming) {
        const isOwn = sourceDex === MAIN_DEX && isFromUser;
        return { kind: isOwn ? 'fromFutures' : 'transferIn', amount: amount() };
      }
      const isOwn = destinationDex === MAIN_DEX && isToUser;
      return { kind: isOwn ? 'toFutures' : 'transferOut', amount: -amount(), fee: fee() };
    }
    case 'accountClassTransfer': {
      const usdc = amountOf(delta.usdc, type);
      return delta.toPerp === true
        ? { kind: 'toFutures', token: 'USDC', amount: -usdc }
        : { kind: 'fromFutures', token: 'USDC', amount: usdc };
    }
    case 'spotGenesis':
      return { kind: 'genesis', amount: amount() };
    case 'cStakingTransfer':
      if (typeof delta.isDeposit !== 'boolean') {
        throw refusal('cStakingTransfer without isDeposit — not evidence');
      }
      return delta.isDeposit
        ? { kind: 'stakingDeposit', amount: -amount() }
        : { kind: 'stakingWithdraw', amount: amount() };
    default:
      return null;
  }
}
