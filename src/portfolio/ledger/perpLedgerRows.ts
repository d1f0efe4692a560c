import type { LedgerUpdate, UserFundingRow } from '@/venue/history/ledger';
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

/** A line in the history of the perpetual account. */
export interface AssetHistoryRow {
  /** Epoch milliseconds. */
  time: number;
  hash: string;
  /** Only of funding. */
  coin: string;
  kind: 'transfer' | 'funding';
  /** The hash can be opened in the venue's explorer. */
  hlTx: boolean;
  label: string;
  /** In USDC with all fees: negative when it left the account. */
  amount: number;
}

export const WITHDRAW_LABEL = 'Withdraw';

type Entry = Pick<AssetHistoryRow, 'label' | 'amount'>;

/**
 * Null for what did not concern the perpetual account. Fails where that cannot be told for sure.
 * @param user in lower case
 */
export function mapLedgerDelta(user: string, update: LedgerUpdate): AssetHistoryRow | null {
  const entry = entryOf(user, update.delta);
  return entry && { ...rowHead(update), coin: '', kind: 'transfer', ...entry };
}

export const mapFundingDelta = ({ time, hash, delta }: UserFundingRow): AssetHistoryRow => ({
  time,
  hash,
  coin: delta.coin,
  kind: 'funding',
  hlTx: false,
  label: 'Funding Fee',
  amount: Number(delta.usdc),
});

function entryOf(user: string, delta: LedgerUpdate['delta']): Entry | null {
  const { type } = delta;
  const usdc = () => amountOf(delta.usdc, type);
  /** A fee that is there has to be an amount. */
  const fee = () => (delta.fee === undefined ? 0 : amountOf(delta.fee, `${type} fee`));

  switch (type) {
    case 'deposit':
      return { label: 'Deposit', amount: usdc() };
    case 'withdraw':
      return { label: WITHDRAW_LABEL, amount: -(usdc() + fee()) };
    case 'accountClassTransfer':
      return delta.toPerp === true
        ? { label: 'Transfer In (Spot)', amount: usdc() }
        : { label: 'Transfer Out (Spot)', amount: -usdc() };
    case 'send':
      return sendEntry(user, delta, fee);
    case 'internalTransfer': {
      const named = [delta.usdc, delta.usdcValue, delta.amount];
      const amount = amountOf(
        named.find((value) => value !== undefined),
        type,
      );
      return isUser(delta.destination, user)
        ? { label: 'Transfer In', amount }
        : { label: 'Transfer Out', amount: -(amount + fee()) };
    }
    case 'subAccountTransfer':
      return isUser(delta.destination, user)
        ? { label: 'Transfer In (Sub)', amount: usdc() }
        : { label: 'Transfer Out (Sub)', amount: -usdc() };
    case 'vaultDeposit':
      return { label: 'Vault Deposit', amount: -usdc() };
    case 'vaultCreate':
      return { label: 'Vault Create', amount: -usdc() };
    case 'vaultWithdraw':
      return { label: 'Vault Withdraw', amount: fromVault(delta) };
    case 'spotTransfer':
    case 'spotGenesis':
    case 'rewardsClaim':
    case 'cStakingTransfer':
    case 'liquidation':
      return null;
    default: {
      const amount = Number(delta.usdc ?? 0);
      return amount === 0 ? null : { label: type, amount };
    }
  }
}

function sendEntry(user: string, delta: LedgerUpdate['delta'], fee: () => number): Entry | null {
  const { sourceDex, destinationDex, isFromUser, isToUser } = sendEnds(user, delta);
  const isIncoming = destinationDex === MAIN_DEX && isToUser;
  const isOutgoing = sourceDex === MAIN_DEX && isFromUser;
  if (!isIncoming && !isOutgoing) return null;
  const token = tokenOf(delta);
  if (token !== 'USDC') {
    const named = JSON.stringify(token);
    throw refusal(
      `send touching the perp account in ${named} — the perp account holds only USDC, not evidence`,
    );
  }
  const amount = amountOf(delta.amount, 'send');
  // Margin that a user moves between their own perpetual dexes has not left them.
  const isOwnMove = isFromUser && isToUser;
  if (isOwnMove && sourceDex !== SPOT_WALLET && destinationDex !== SPOT_WALLET) return null;
  return isIncoming
    ? { label: sourceDex === SPOT_WALLET ? 'Transfer In (Spot)' : 'Transfer In', amount }
    : {
        label: destinationDex === SPOT_WALLET ? 'Transfer Out (Spot)' : 'Transfer Out',
        amount: -(amount + fee()),
      };
}

function fromVault(delta: LedgerUpdate['delta']): number {
  const { netWithdrawnUsd, requestedUsd, commission, closingCost } = delta;
  if (netWithdrawnUsd !== undefined) return amountOf(netWithdrawnUsd, 'vaultWithdraw');
  return Math.abs(
    amountOf(requestedUsd, 'vaultWithdraw') -
      amountOf(commission, 'vaultWithdraw commission') -
      amountOf(closingCost, 'vaultWithdraw closingCost'),
  );
}
