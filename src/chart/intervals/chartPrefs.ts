/*
 * Holds the chart's quick row, custom intervals and per-coin choices in a zustand store, and keeps
 * them as one JSON text under CHART_PREFS_KEY. The setters go through `change`, which writes at
 * once after the start but before it only queues the change in `earlyChanges`. `hydrateChartPrefs`
 * reads the stored text into the store, replays the queue over it and ends that early phase; until
 * it has run, nothing is written. What is read back passes through `parseChartPrefs`, which keeps
 * the readable parts and drops the rest.
 */
import { create } from 'zustand';
import { keepPreference } from '@/core/preferences';
import { isText } from '@/lib/checks';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { keyValueStore } from '@/platform/keyValueStore';
import { DEFAULT_SELECTED } from './chartSeries';
import { customItem, DEFAULT_ROW_LABELS, ROW_MAX, ROW_MIN } from './intervals';

export const CHART_PREFS_KEY = 'vorlo.chartIntervals.v2';
/** Only ever read. */
export const OLD_CHART_PREFS_KEY = 'vorlo.chartIntervals.v1';

export const DEFAULT_MAIN_INDS: readonly string[] = ['MA'];
export const DEFAULT_SUB_IND = 'VOL';

/** What the chart remembers of one coin. */
export interface CoinChartPrefs {
  interval: string;
  /** None is a choice too. */
  mainInds: readonly string[];
  subInd: string;
}

/**
 * A missing field means that nothing was chosen. The usual value is filled in on reading and not
 * stored, so it can change later for such coins.
 */
type ByCoin = Readonly<Record<string, Partial<CoinChartPrefs>>>;

interface StoredPrefs {
  /** The labels of the quick row, in the order in which they were added. */
  row: readonly string[];
  custom: readonly string[];
  byCoin: ByCoin;
}

interface ChartPrefs extends StoredPrefs {
  setCoinInterval: (coin: string, label: string) => void;
  setCoinMainInds: (coin: string, names: readonly string[]) => void;
  setCoinSubInd: (coin: string, name: string) => void;
  toggleRow: (label: string) => void;
  addCustom: (label: string) => void;
  removeCustom: (label: string) => void;
}

/**
 * Returns only the fields to replace, or null to leave things as they are. It may run twice, the
 * second time on other prefs, so it must work from its argument alone.
 */
type Change = (prefs: StoredPrefs) => Partial<StoredPrefs> | null;

/** Made before the device had answered. They are made again upon what it held. */
let earlyChanges: Change[] | null = [];

/** The intervals and indicators of this device, whoever is signed in. */
export const useChartPrefs = create<ChartPrefs>((set, get) => {
  function change(make: Change) {
    const changed = make(get());
    if (!changed) return;
    set(changed);
    // Saving now would overwrite what the device holds with the defaults plus this change. The
    // function is queued rather than its result, so that it can be worked out again on the stored
    // prefs.
    if (earlyChanges) earlyChanges.push(make);
    else save(get());
  }
  // Merges on two levels, so the other coins and this coin's other choices survive.
  const setOfCoin = (coin: string, choice: Partial<CoinChartPrefs>) =>
    change(({ byCoin }) => ({ byCoin: { ...byCoin, [coin]: { ...byCoin[coin], ...choice } } }));

  return {
    row: DEFAULT_ROW_LABELS,
    custom: [],
    byCoin: {},
    setCoinInterval(coin, interval) {
      if (coin && get().byCoin[coin]?.interval !== interval) setOfCoin(coin, { interval });
    },
    // Lists are not compared, so each call for a coin stores and saves, even with the same names.
    setCoinMainInds(coin, mainInds) {
      if (coin) setOfCoin(coin, { mainInds });
    },
    setCoinSubInd(coin, subInd) {
      if (coin && get().byCoin[coin]?.subInd !== subInd) setOfCoin(coin, { subInd });
    },
    toggleRow(label) {
      // At two labels a removal gives null, and at six an addition does; the row then stays as it
      // was.
      change(({ row }) => {
        if (row.includes(label)) return row.length > ROW_MIN ? { row: without(row, label) } : null;
        return row.length < ROW_MAX ? { row: [...row, label] } : null;
      });
    },
    addCustom(label) {
      change(({ row, custom }) => {
        if (custom.includes(label) || !customItem(label)) return null;
        // With a full row the interval is still added to `custom`, just not shown in the row.
        const joinsRow = !row.includes(label) && row.length < ROW_MAX;
        return { custom: [...custom, label], ...(joinsRow && { row: [...row, label] }) };
      });
    },
    removeCustom(label) {
      // ROW_MIN is not checked here: taking 45m from a row of 1h and 45m leaves one label, and
      // `resolveRow` then shows the default row.
      change(({ row, custom, byCoin }) =>
        custom.includes(label)
          ? {
              custom: without(custom, label),
              row: without(row, label),
              byCoin: withoutInterval(byCoin, label),
            }
          : null,
      );
    },
  };
});

/** A coin's choices, with the usual ones where it has none. */
export function coinChartPrefs(byCoin: ByCoin, coin: string): CoinChartPrefs {
  // Only undefined is replaced, so a stored empty `mainInds` stays empty.
  const { interval, mainInds, subInd } = byCoin[coin] ?? {};
  return {
    interval: interval ?? DEFAULT_SELECTED,
    mainInds: mainInds ?? DEFAULT_MAIN_INDS,
    subInd: subInd ?? DEFAULT_SUB_IND,
  };
}

/** A step of the start. Never fails. */
export async function hydrateChartPrefs(): Promise<void> {
  // A failed read counts as nothing stored, so the start goes on with the defaults.
  const stored = await readStored().catch(() => null);
  const changes = earlyChanges ?? [];
  // No await follows, so no setter can run between this line and the end of the replay.
  earlyChanges = null;
  if (stored) {
    useChartPrefs.setState(stored);
    // Replayed in order, each on the result of the one before. A change that no longer applies
    // gives null, and the empty object leaves the store alone.
    for (const make of changes) useChartPrefs.setState((prefs) => make(prefs) ?? {});
  }
  // When nothing was stored, the store already holds the early changes and they only need saving.
  if (changes.length > 0) save(useChartPrefs.getState());
}

async function readStored(): Promise<Partial<StoredPrefs> | null> {
  const newest = await keyValueStore.get(CHART_PREFS_KEY);
  if (newest) return parseChartPrefs(newest);
  // Reached only when the newer key holds no text. The choices per coin are not taken from the old
  // text.
  const { row, custom } = parseChartPrefs(await keyValueStore.get(OLD_CHART_PREFS_KEY)) ?? {};
  return custom ? { custom, ...(row && { row }) } : null;
}

/** Null when nothing of it can be read. A row that is too short is missing. */
export function parseChartPrefs(text: string | null): Partial<StoredPrefs> | null {
  const stored = parsedJson(text);
  if (!isRecord(stored)) return null;
  // Labels are not checked against known intervals here; `resolveRow` skips those it cannot find.
  const row = texts(stored.row).slice(0, ROW_MAX);
  return {
    custom: texts(stored.custom).filter((label) => customItem(label)),
    byCoin: parseByCoin(stored.byCoin),
    ...(row.length >= ROW_MIN && { row }),
  };
}

function parseByCoin(stored: unknown): ByCoin {
  if (!isRecord(stored)) return {};
  const coins = Object.entries(stored).flatMap(([coin, choice]) => {
    if (!isRecord(choice)) return [];
    const { interval, mainInds, subInd } = choice;
    // Each field is judged by itself, so one unreadable choice does not cost the coin its others.
    const known: Partial<CoinChartPrefs> = {
      ...(isText(interval) && { interval }),
      ...(Array.isArray(mainInds) && { mainInds: texts(mainInds) }),
      ...(isText(subInd) && { subInd }),
    };
    return Object.keys(known).length > 0 ? [[coin, known] as const] : [];
  });
  return Object.fromEntries(coins);
}

/**
 * The fields are named one by one: a new one must be added here and in `parseChartPrefs` to
 * survive a restart.
 */
function save({ row, custom, byCoin }: StoredPrefs): void {
  keepPreference(CHART_PREFS_KEY, JSON.stringify({ row, custom, byCoin }));
}

const texts = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter((item) => typeof item === 'string') : [];

const without = (labels: readonly string[], label: string) =>
  labels.filter((other) => other !== label);

/**
 * Leaves the key out instead of setting it to undefined, so the coin falls back to the default
 * interval.
 */
const withoutInterval = (byCoin: ByCoin, label: string): ByCoin =>
  Object.fromEntries(
    Object.entries(byCoin).map(([coin, { interval, ...choice }]) => [
      coin,
      interval === undefined || interval === label ? choice : { ...choice, interval },
    ]),
  );
