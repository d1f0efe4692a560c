import { create } from 'zustand';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { keyValueStore } from '@/platform/keyValueStore';
import type { PnlDayBoundary } from './pnlDayBoundary';

export const PNL_DAY_BOUNDARIES_KEY = 'vorlo.pnlDayBoundaries.v1';
const MAX_DAYS_PER_WALLET = 400;

type ByWallet = Readonly<Record<string, readonly PnlDayBoundary[]>>;

const NO_BOUNDARIES: readonly PnlDayBoundary[] = [];

/** By wallet in lower case, the oldest day first. */
export const usePnlDayBoundariesStore = create<{ byWallet: ByWallet }>(() => ({ byWallet: {} }));

/** Days that this run has found to be wrong: the device may still hold them. */
const forgotten = new Set<string>();
/** The device's record is in the store. Nothing is written before: it would be lost. */
let isHydrated = false;
let isSaveDue = false;
let reading: Promise<void> | null = null;

export function rememberPnlDayBoundary(wallet: string, boundary: PnlDayBoundary): void {
  const key = walletKey(wallet);
  if (!key || !isBoundary(boundary)) return;
  const { dayStartMs, perps, account } = boundary;
  forgotten.delete(dayKey(key, dayStartMs));
  const known = pnlDayBoundariesOf(key);
  const before = known.find((each) => each.dayStartMs === dayStartMs);
  if (before?.perps === perps && before.account === account) return;
  publish(key, tidy([...known, { dayStartMs, perps, account }]));
}

/** The day stays forgotten until it is remembered anew. */
export function forgetPnlDayBoundary(wallet: string, dayStartMs: number): void {
  const key = walletKey(wallet);
  if (!key) return;
  forgotten.add(dayKey(key, dayStartMs));
  const known = pnlDayBoundariesOf(key);
  const kept = known.filter((each) => each.dayStartMs !== dayStartMs);
  if (kept.length < known.length) publish(key, kept);
}

export const pnlDayBoundariesOf = (wallet: string | null | undefined) =>
  boundariesIn(usePnlDayBoundariesStore.getState().byWallet, wallet);

export const usePnlDayBoundaries = (wallet: string | null | undefined) =>
  usePnlDayBoundariesStore(({ byWallet }) => boundariesIn(byWallet, wallet));

/** A step of the start. Never fails; a read that has failed is tried again before the first save. */
export function hydratePnlDayBoundaries(): Promise<void> {
  if (isHydrated) return Promise.resolve();
  return (reading ??= keyValueStore
    .get(PNL_DAY_BOUNDARIES_KEY)
    .then((text) => {
      isHydrated = true;
      adopt(parsePnlDayBoundaries(text) ?? {});
      if (isSaveDue) persist();
    })
    .catch(() => {})
    .finally(() => {
      reading = null;
    }));
}

export function serializePnlDayBoundaries(byWallet: ByWallet): string {
  const wallets = Object.entries(byWallet)
    .filter(([, boundaries]) => boundaries.length > 0)
    .map(([wallet, boundaries]) => [
      wallet,
      boundaries.map(({ dayStartMs, perps, account }) => [dayStartMs, perps, account]),
    ]);
  return JSON.stringify({ v: 1, wallets: Object.fromEntries(wallets) as unknown });
}

/** Null when there is nothing that could be used. */
export function parsePnlDayBoundaries(text: string | null): ByWallet | null {
  const stored = parsedJson(text);
  if (!isRecord(stored) || stored.v !== 1 || !isRecord(stored.wallets)) return null;
  const wallets = Object.entries(stored.wallets).flatMap(([wallet, rows]) => {
    if (!/^0x[0-9a-f]{40}$/.test(wallet) || !Array.isArray(rows)) return [];
    const boundaries = tidy(rows.flatMap(boundaryOf));
    return boundaries.length > 0 ? [[wallet, boundaries] as const] : [];
  });
  return Object.fromEntries(wallets);
}

function adopt(stored: ByWallet): void {
  const { byWallet } = usePnlDayBoundariesStore.getState();
  const merged = Object.entries(stored).map(([wallet, boundaries]) => {
    const kept = boundaries.filter(({ dayStartMs }) => !forgotten.has(dayKey(wallet, dayStartMs)));
    return [wallet, tidy([...kept, ...boundariesIn(byWallet, wallet)])] as const;
  });
  usePnlDayBoundariesStore.setState({ byWallet: { ...byWallet, ...Object.fromEntries(merged) } });
}

function publish(wallet: string, boundaries: readonly PnlDayBoundary[]): void {
  const { byWallet } = usePnlDayBoundariesStore.getState();
  usePnlDayBoundariesStore.setState({ byWallet: { ...byWallet, [wallet]: boundaries } });
  isSaveDue = true;
  if (isHydrated) persist();
  else void hydratePnlDayBoundaries();
}

/** What was not saved is saved with the next day. */
function persist(): void {
  isSaveDue = false;
  const text = serializePnlDayBoundaries(usePnlDayBoundariesStore.getState().byWallet);
  keyValueStore.set(PNL_DAY_BOUNDARIES_KEY, text).catch(() => {});
}

/** Of several for one day the last counts. */
function tidy(boundaries: readonly PnlDayBoundary[]): PnlDayBoundary[] {
  const byDay = new Map(boundaries.map((boundary) => [boundary.dayStartMs, boundary]));
  return [...byDay.values()]
    .sort((one, other) => one.dayStartMs - other.dayStartMs)
    .slice(-MAX_DAYS_PER_WALLET);
}

function boundaryOf(row: unknown): PnlDayBoundary[] {
  if (!Array.isArray(row) || row.length !== 3) return [];
  const [dayStartMs, perps, account] = row as [unknown, unknown, unknown];
  const boundary = { dayStartMs, perps, account };
  return isBoundary(boundary) ? [boundary] : [];
}

const isBoundary = (value: Record<keyof PnlDayBoundary, unknown>): value is PnlDayBoundary =>
  Number.isSafeInteger(value.dayStartMs) &&
  (value.dayStartMs as number) > 0 &&
  isAmountOrNull(value.perps) &&
  isAmountOrNull(value.account) &&
  (value.perps !== null || value.account !== null);

const isAmountOrNull = (value: unknown): boolean =>
  value === null || (typeof value === 'string' && /^-?\d+(\.\d+)?$/.test(value));

const boundariesIn = (byWallet: ByWallet, wallet: string | null | undefined) =>
  byWallet[walletKey(wallet)] ?? NO_BOUNDARIES;

const walletKey = (wallet: string | null | undefined): string =>
  (wallet ?? '').trim().toLowerCase();

const dayKey = (wallet: string, dayStartMs: number): string => `${wallet}|${dayStartMs}`;
