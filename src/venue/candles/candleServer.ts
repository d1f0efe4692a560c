import { fetchWholeWithDeadline } from '@/core/timers/deadlines';
import { isRecord } from '@/lib/record';
import type { Candle, Candles } from './candle';
import { CandleNotHeldError, CandleServerError } from './candleErrors';

const SERVER_DEADLINE_MS = 6000;

export interface CandleServerRequest {
  coin: string;
  /** As the venue names it. */
  interval: string;
  count: number;
  /** Milliseconds since the epoch; absent for now. */
  endTimeMs?: number;
}

const UNSIGNED_DECIMAL = /^\d+(?:\.\d+)?$/;

/**
 * Where the backend serves candles, or null where it must not be asked: it holds those of the main
 * network alone, and nothing is asked of it in the clear.
 */
export function candleServerBase(
  backendUrl: string,
  mainNetworkInfoUrl: string,
  infoUrl: string,
): string | null {
  const mainNetwork = mainNetworkInfoUrl.replace(/\/info$/, '/');
  const base = backendUrl.replace(/\/+$/, '');
  return infoUrl.startsWith(mainNetwork) && base.startsWith('https://') ? base : null;
}

export async function fetchServerCandles(
  base: string,
  request: CandleServerRequest,
  signal: AbortSignal,
): Promise<Candles> {
  const init = { headers: { Accept: 'application/json' }, signal };
  const response = await fetchWholeWithDeadline(
    candleServerUrl(base, request),
    init,
    SERVER_DEADLINE_MS,
  );
  const { status, ok } = response;
  if (status === 404 || status === 503) throw new CandleNotHeldError(status);
  if (!ok) throw new CandleServerError(status);
  const candles = parseCandleColumns(await response.json(), request);
  if (candles.length === 0) throw new CandleNotHeldError(status);
  return candles;
}

export function candleServerUrl(
  base: string,
  { coin, interval, count, endTimeMs }: CandleServerRequest,
): string {
  const query = `coin=${encodeURIComponent(coin)}&interval=${encodeURIComponent(interval)}`;
  const end = endTimeMs === undefined ? '' : `&end=${Math.floor(endTimeMs)}`;
  return `${base}/v1/candles?${query}&count=${count}${end}`;
}

/** The backend sends columns. One bad figure voids them all. */
export function parseCandleColumns(
  answer: unknown,
  { coin, interval }: Pick<CandleServerRequest, 'coin' | 'interval'>,
): Candles {
  const unrecognized = () => new Error('candles: unrecognized answer');
  if (!isRecord(answer) || answer.coin !== coin || answer.interval !== interval) {
    throw unrecognized();
  }
  const { t, o, h, l, c, v } = answer;
  const columns = [t, o, h, l, c, v];
  if (!columns.every(Array.isArray)) throw unrecognized();
  const [times, opens, highs, lows, closes, volumes] = columns as unknown[][];
  if (columns.some((column) => column.length !== times!.length)) throw unrecognized();

  let last = 0;
  return times!.map((time, index): Candle => {
    const open = unsigned(opens![index]);
    const high = unsigned(highs![index]);
    const low = unsigned(lows![index]);
    const close = unsigned(closes![index]);
    const volume = unsigned(volumes![index]);
    const isRising = Number.isSafeInteger(time) && (time as number) > last;
    // Not one price may be 0; a bar without trades has volume 0.
    if (!isRising || !open || !high || !low || !close || volume === null) throw unrecognized();
    last = time as number;
    return { time: Math.floor(last / 1000), open, high, low, close, volume };
  });
}

function unsigned(value: unknown): number | null {
  return typeof value === 'string' && UNSIGNED_DECIMAL.test(value) ? Number(value) : null;
}
