import type { Withdrawal } from '@contract/backend';
import { isWithdrawNetwork, type NetworkId } from '@/funds/networks/networks';
import {
  dAdd,
  decToString,
  dSign,
  dSub,
  parseDec,
  rescale,
  ZERO,
  type ExactDecimal,
} from '@/lib/exactDecimal';

/** How much older than its hand-off a withdrawal may be: the two times come from two clocks. */
export const HANDOFF_MATCH_WINDOW_MS = 600_000;

/** What is known of a withdrawal that has just left, before the backend lists it. */
export interface WithdrawHandoff {
  dest: string;
  amount: string;
  network: NetworkId;
  /** Device time, in epoch milliseconds. */
  at: number;
  fee?: string;
}

export interface WithdrawalDetailView {
  amountUsdc: string;
  feeUsdc: string | null;
  network: NetworkId;
  destAddress: string;
  /** NaN for a time that cannot be read. */
  createdAtMs: number;
  /** Confirmed: by the venue. The money is still on its way over the bridge. */
  stage: 'submitted' | 'confirmed' | 'arrived' | 'stuck';
  hash: string | null;
  /** The backend does not list it yet. */
  provisional: boolean;
}

/** Rows of the time before there was a choice name no network. */
export const networkOf = ({ network }: Pick<Withdrawal, 'network'>): NetworkId =>
  isWithdrawNetwork(network) ? network : 'arbitrum';

/** @param others the ids of those that are not meant, though they may be equal */
export function findWithdrawalRecord(
  rows: readonly Withdrawal[],
  { id, handoff }: { id?: string; handoff?: WithdrawHandoff | null },
  others?: ReadonlySet<string> | null,
): Withdrawal | null {
  if (id) return rows.find(({ withdrawalId }) => withdrawalId === id) ?? null;
  if (!handoff) return null;
  const { dest, amount, network, at } = handoff;
  const matches = rows.filter(
    (row) =>
      !others?.has(row.withdrawalId) &&
      row.destAddress.toLowerCase() === dest.toLowerCase() &&
      Number(row.amountUsdc) === Number(amount) &&
      networkOf(row) === network &&
      Date.parse(row.createdAt) >= at - HANDOFF_MATCH_WINDOW_MS,
  );
  const newest = Math.max(...matches.map(({ createdAt }) => Date.parse(createdAt)));
  return matches.find(({ createdAt }) => Date.parse(createdAt) === newest) ?? null;
}

/** @param confirmed the ids of those that stand in the venue's ledger */
export function withdrawalDetailView(
  row: Withdrawal | null,
  handoff: WithdrawHandoff | null,
  confirmed: ReadonlySet<string>,
): WithdrawalDetailView | null {
  if (row) {
    const network = networkOf(row);
    return {
      amountUsdc: row.amountUsdc,
      feeUsdc: row.feeUsdc,
      network,
      destAddress: row.destAddress,
      createdAtMs: Date.parse(row.createdAt),
      stage: stageOf(row, confirmed),
      hash: (network === 'hyperliquid' ? row.venueHash : row.arrivalTxHash) ?? null,
      provisional: false,
    };
  }
  return (
    handoff && {
      amountUsdc: handoff.amount,
      feeUsdc: handoff.fee ?? null,
      network: handoff.network,
      destAddress: handoff.dest,
      createdAtMs: handoff.at,
      stage: 'submitted',
      hash: null,
      provisional: true,
    }
  );
}

function stageOf(
  { state, withdrawalId }: Withdrawal,
  confirmed: ReadonlySet<string>,
): WithdrawalDetailView['stage'] {
  if (state === 'arrived' || state === 'stuck') return state;
  return confirmed.has(withdrawalId) ? 'confirmed' : 'submitted';
}

/** On Arbitrum the fee comes out of the amount, else on top of it. */
export function withdrawalAmounts({
  amountUsdc,
  feeUsdc,
  network,
}: Pick<WithdrawalDetailView, 'amountUsdc' | 'feeUsdc' | 'network'>): {
  received: string;
  debited: string;
} {
  const amount = parseDec(amountUsdc);
  if (!amount) return { received: amountUsdc, debited: amountUsdc };
  const fee = (feeUsdc !== null && parseDec(feeUsdc)) || ZERO;
  const rest = dSub(amount, fee);
  return network === 'hyperliquid'
    ? { received: usdcText(amount), debited: usdcText(dAdd(amount, fee)) }
    : { received: usdcText(dSign(rest) < 0 ? ZERO : rest), debited: usdcText(amount) };
}

const usdcText = (amount: ExactDecimal): string => decToString(rescale(amount, 6, 'round'), 6);
