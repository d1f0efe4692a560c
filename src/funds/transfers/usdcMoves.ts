import { create } from 'zustand';

/** By wallet in lower case. */
const useMoves = create<Record<string, number>>(() => ({}));

/**
 * From when on the balances have to be read that show where USDC is which was moved between Spot and
 * Perps; infinite while it is on its way, 0 when none was.
 */
export const useMoveShownFrom = (wallet: string | null | undefined): number =>
  useMoves((moves) => moves[wallet?.toLowerCase() ?? ''] ?? 0);

export const noteMove = (wallet: string, shownFrom: number): void =>
  useMoves.setState({ [wallet.toLowerCase()]: shownFrom });
