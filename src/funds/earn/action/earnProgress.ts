import { create } from 'zustand';
import { clock } from '@/platform/clock';
import type { EarnRequest, EarnStep } from '../lending/runEarnAction';

/** How the latest Earn request of a wallet goes, or has ended. Kept for as long as the app runs. */
export interface EarnProgress {
  /** Never used again in the same run. */
  id: number;
  op: EarnRequest['op'];
  /** USDC as it is sent, or "all". */
  amount: string;
  /** Null at the start, and once it has ended. */
  step: EarnStep | null;
  status: 'running' | 'done' | 'failed';
  /** By the device's clock; so below. */
  startedAt: number;
  settledAt?: number;
  /** What is read from then on shows the USDC that it left in Spot back in Perps; infinite before. */
  returnedAt?: number;
  /** Of one that is done. */
  note?: string;
  /** Why one has failed: `earnFailure` says it in the language of the moment. */
  failure?: unknown;
}

type Wallet = string | null | undefined;

export const useEarnProgressStore = create<{ byWallet: Record<string, EarnProgress | null> }>(
  () => ({ byWallet: {} }),
);

const keyOf = (wallet: Wallet): string => (wallet ?? '').trim().toLowerCase();

export const getEarnProgress = (wallet: Wallet): EarnProgress | null =>
  useEarnProgressStore.getState().byWallet[keyOf(wallet)] ?? null;

export const useEarnProgress = (wallet: Wallet): EarnProgress | null =>
  useEarnProgressStore(({ byWallet }) => byWallet[keyOf(wallet)] ?? null);

let lastId = 0;

/** Takes the place of the wallet's entry before. Answers the id by which this one is told on. */
export function startEarnProgress(wallet: Wallet, op: EarnProgress['op'], amount: string): number {
  lastId += 1;
  const startedAt = clock.now();
  put(wallet, { id: lastId, op, amount, step: null, status: 'running', startedAt });
  return lastId;
}

export const stepEarnProgress = (wallet: Wallet, id: number, step: EarnStep): void =>
  patch(wallet, id, { step });

export const finishEarnProgress = (wallet: Wallet, id: number, note?: string): void =>
  patch(wallet, id, { ...ended('done'), ...(note !== undefined && { note }) });

export const failEarnProgress = (wallet: Wallet, id: number, failure: unknown): void =>
  patch(wallet, id, { ...ended('failed'), failure });

export const noteEarnReturn = (wallet: Wallet, id: number, returnedAt: number): void =>
  patch(wallet, id, { returnedAt });

/** Without an id, whatever stands there. */
export function clearEarnProgress(wallet: Wallet, id?: number): void {
  const entry = getEarnProgress(wallet);
  if (entry && (id === undefined || entry.id === id)) put(wallet, null);
}

const ended = (status: EarnProgress['status']) => ({ status, step: null, settledAt: clock.now() });

/** A request tells nothing about the one that came after it. */
function patch(wallet: Wallet, id: number, change: Partial<EarnProgress>): void {
  const entry = getEarnProgress(wallet);
  if (entry?.id === id) put(wallet, { ...entry, ...change });
}

function put(wallet: Wallet, entry: EarnProgress | null): void {
  useEarnProgressStore.setState(({ byWallet }) => ({
    byWallet: { ...byWallet, [keyOf(wallet)]: entry },
  }));
}
