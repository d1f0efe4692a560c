/*
 * Serves the history of one market as evenly spaced points, for a signed-in user. The request is
 * checked first, then metricOf picks a function that works out the figures of one interval, and
 * that function is run for each interval. Nothing is stored here: the figures come from the venue
 * in the world, asked by time.
 */
import type { MarketDataPoint, paths } from '@contract/backend';
import type { Ms } from '@contract/notation';
import type { Call, Calls } from '../server/calls';
import { notFound, Refusal } from '../server/reply';
import { isoOf } from './iso';
import { builderFeeOf } from './switches';

const UNITS: Record<string, Ms> = { m: 60_000, h: 3_600_000, d: 86_400_000 };
const INTERVALS = ['5m', '15m', '30m', '1h', '2h', '4h', '6h', '12h', '1d'];
const USUAL_POINTS = 48;
const MOST_POINTS = 500;
/** Before the sandbox was started. */
const RECORDED_MS = 30 * UNITS.d!;

export function addMarketDataCalls(calls: Calls<paths>) {
  calls.on('get', '/v1/markets/{symbol}/data', null, (call) => {
    call.user();
    const { world, path, incoming, now } = call;
    if (!world.venue.prices(path.symbol, now)) throw notFound('This market');
    // A missing interval becomes empty text, which is not in the list and so gives 0 and a
    // refusal.
    const interval = lengthOf(incoming.query.get('interval') ?? '');
    const limit = Number(incoming.query.get('limit') ?? USUAL_POINTS);
    if (!interval || !Number.isInteger(limit) || limit < 1 || limit > MOST_POINTS) {
      throw new Refusal(400, 'INVALID_INPUT', 'There is no such interval, or too many points.');
    }

    const pointOf = metricOf(call, incoming.query.get('metric'));
    const recordedSince = world.venue.startedAt - RECORDED_MS;
    // Intervals begin at whole multiples of their length: at 10:07 the newest of 5m begins at
    // 10:05.
    const newest = Math.floor(now / interval) * interval;
    // Oldest first. Intervals from before the recording are dropped, so there may be fewer points
    // than asked for, and the newest one ends now instead of at its full length.
    const points = Array.from({ length: limit }, (_, i) => newest - (limit - 1 - i) * interval)
      .filter((begin) => begin >= recordedSince)
      .map((begin) => ({ t: isoOf(begin), ...pointOf(begin, Math.min(begin + interval, now)) }));
    return { points, recordedSince: isoOf(recordedSince) };
  });
}

/** 0 for an interval that there is not. */
const lengthOf = (interval: string): Ms =>
  INTERVALS.includes(interval) ? parseInt(interval) * UNITS[interval.slice(-1)]! : 0;

type PointOf = (begin: Ms, end: Ms) => Omit<MarketDataPoint, 't'>;

/** What is asked for, of one interval. */
function metricOf(call: Call<unknown, { symbol: string }>, metric: string | null): PointOf {
  const { world, path } = call;
  const { venue } = world;
  // Relies on the caller having checked that the venue knows the symbol.
  const at = (time: Ms) => venue.figuresAt(path.symbol, time)!;
  switch (metric) {
    case 'oi':
      return (_, end) => ({ oi: at(end).openInterest, mark: at(end).markPx });
    case 'basis':
      return (_, end) => ({ mark: at(end).markPx, index: at(end).oraclePx });
    case 'taker':
      if (builderFeeOf(world, null).takerVolumeEnabled) {
        return (begin, end) => venue.takerVolume(path.symbol, begin, end)!;
      }
      throw new Refusal(403, 'FEATURE_DISABLED', 'This is not shown at the moment.');
    default:
      throw new Refusal(400, 'INVALID_INPUT', 'There is no such metric.');
  }
}
