import { create } from 'zustand';
import { keepPreference, readPreference } from '@/core/preferences';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';

export const SPOT_HOLDINGS_PREFS_KEY = 'vorlo.spotHoldings.v1';
export const HIDE_ZERO_DEFAULT = true;

type HideZero = Readonly<Record<string, boolean>>;

interface SpotHoldingsPrefs {
  /** Whether small holdings are hidden, by wallet. */
  hideZero: HideZero;
  setHideZero: (wallet: string, value: boolean) => void;
}

export const useSpotHoldingsPrefs = create<SpotHoldingsPrefs>((set, get) => ({
  hideZero: {},
  setHideZero(wallet, value) {
    const key = walletKey(wallet);
    if (key === '' || get().hideZero[key] === value) return;
    set(({ hideZero }) => ({ hideZero: { ...hideZero, [key]: value } }));
    persist();
  },
}));

export const useHideZeroSpotHoldings = (wallet: string | null | undefined): boolean =>
  useSpotHoldingsPrefs(({ hideZero }) => hideZero[walletKey(wallet)] ?? HIDE_ZERO_DEFAULT);

/** A step of the start. Never fails. */
export async function hydrateSpotHoldingsPrefs(): Promise<void> {
  const text = await readPreference(SPOT_HOLDINGS_PREFS_KEY);
  const stored = parsedJson(text);
  const { hideZero: chosen } = useSpotHoldingsPrefs.getState();
  const known = isRecord(stored) && isRecord(stored.hideZero) ? stored.hideZero : {};
  const choices = Object.entries(known).filter(
    (choice): choice is [string, boolean] => typeof choice[1] === 'boolean',
  );
  // What was chosen since the start is newer.
  useSpotHoldingsPrefs.setState({ hideZero: { ...Object.fromEntries(choices), ...chosen } });
  if (Object.keys(chosen).length > 0) persist();
}

const walletKey = (wallet: string | null | undefined): string =>
  (wallet ?? '').trim().toLowerCase();

function persist(): void {
  const { hideZero } = useSpotHoldingsPrefs.getState();
  keepPreference(SPOT_HOLDINGS_PREFS_KEY, JSON.stringify({ hideZero }));
}
