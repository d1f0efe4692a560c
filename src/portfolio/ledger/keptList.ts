import { HOUR_MS } from '@/lib/durations';
import type { HistoryWalk } from '@/venue/history/ledgerWalk';

/** A row may be listed so long after its own time. */
const LATE_ROW_MS = HOUR_MS;

/** A list of the venue's as far as it was read, the oldest first. */
export interface KeptList<Row> {
  rows: readonly Row[];
  /** False: there are newer rows, which the next read brings. */
  complete: boolean;
}

/**
 * Rows of the past do not change, so only what may be new is read. Answers the same record when
 * nothing is.
 * @param from epoch milliseconds; older rows go
 */
export async function readOn<Row extends { time: number }>(
  known: KeptList<Row> | undefined,
  from: number,
  walk: (startTime: number) => Promise<HistoryWalk<Row>>,
): Promise<KeptList<Row>> {
  const start = known ? nextStart(known, from) : from;
  const { rows, complete } = await walk(start);
  if (!known) return { rows, complete };
  const before = known.rows.filter(({ time }) => time >= from && time < start);
  const isSame =
    complete === known.complete &&
    before.length + rows.length === known.rows.length &&
    JSON.stringify(rows) === JSON.stringify(known.rows.slice(before.length));
  return isSame ? known : { rows: [...before, ...rows], complete };
}

function nextStart<Row extends { time: number }>(
  { rows, complete }: KeptList<Row>,
  from: number,
): number {
  const newest = rows.at(-1)?.time ?? from;
  return Math.max(from, complete ? newest - LATE_ROW_MS : newest);
}
