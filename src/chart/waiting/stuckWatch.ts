export const CHART_STUCK_TICK_MS = 2000;
const REPORT_MS = 10_000;
const RETRY_MS = 12_000;
const LOADING_RETRY_MS = 20_000;
/** A chart that is back so soon goes on waiting. */
const REMOUNT_GRACE_MS = 3000;

export interface StuckChart {
  coin: string;
  label: string;
  drawn: boolean;
  loading: boolean;
  failed: boolean;
  retry: () => void;
}

/** How long a series has kept its charts waiting. */
interface Wait {
  since: number;
  seen: number;
  /** How many charts have waited for it. */
  mounts: number;
  reported: boolean;
  retried: boolean;
}

export interface StuckWatchNeeds {
  now: () => number;
  report: (name: string, detail: Record<string, unknown>) => void;
  /** What is known of the reads behind a chart. */
  detailsOf: (coin: string) => Record<string, unknown>;
}

/** Reports each series once that stays undrawn, and has it read again once. */
export function createStuckWatch({ now, report, detailsOf }: StuckWatchNeeds) {
  const waits = new Map<string, Wait>();
  const keyOf = ({ coin, label }: Pick<StuckChart, 'coin' | 'label'>) => `${coin}|${label}`;

  return {
    begin(chart: StuckChart) {
      const known = waits.get(keyOf(chart));
      if (known && now() - known.seen <= REMOUNT_GRACE_MS) {
        known.mounts += 1;
        return;
      }
      const at = now();
      waits.set(keyOf(chart), { since: at, seen: at, mounts: 1, reported: false, retried: false });
    },

    tick({ coin, label, loading, failed, retry }: StuckChart) {
      const wait = waits.get(keyOf({ coin, label }));
      if (!wait) return;
      wait.seen = now();
      const waitedMs = wait.seen - wait.since;
      if (!wait.reported && waitedMs >= REPORT_MS) {
        wait.reported = true;
        const { mounts } = wait;
        const detail = { coin, label, waitedMs, loading, mounts, ...detailsOf(coin) };
        report(failed ? 'chart_failed' : 'chart_stuck', detail);
      }
      if (!wait.retried && !failed && waitedMs >= (loading ? LOADING_RETRY_MS : RETRY_MS)) {
        wait.retried = true;
        retry();
      }
    },

    /** The chart has gone, or shows another series. */
    leave(chart: Pick<StuckChart, 'coin' | 'label'>) {
      const wait = waits.get(keyOf(chart));
      if (wait) wait.seen = now();
    },

    drawn({ coin, label }: Pick<StuckChart, 'coin' | 'label'>) {
      const wait = waits.get(keyOf({ coin, label }));
      waits.delete(keyOf({ coin, label }));
      if (!wait?.reported) return;
      const { since, retried, mounts } = wait;
      report('chart_recovered', { coin, label, afterMs: now() - since, retried, mounts });
    },
  };
}
