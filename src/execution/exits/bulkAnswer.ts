import { isBuilderFeeRefusal } from '@/i18n/venueReasons';
import { isRecord } from '@/lib/record';
import { isRepetitionRefusal } from '../posting/venueAnswers';

/** What the venue says to one action with many parts. */
export type BulkExchangeOutcome =
  | { kind: 'rejected'; message: string }
  /** No evidence of what became of any part. */
  | Unproven
  /** One for each requested part, in the same order. */
  | { kind: 'legs'; legs: BulkLeg[] };

export type BulkLeg =
  | { kind: 'cancelled' }
  | { kind: 'resting'; oid: number }
  | { kind: 'filled'; oid: number; avgPx: string; totalSz: string }
  | { kind: 'error'; message: string }
  | Unproven;

interface Unproven {
  kind: 'unproven';
  /** For reports, not for users. */
  message: string;
}

const unproven = (message: string): Unproven => ({ kind: 'unproven', message });

const refusalOfAll = (words: string): BulkExchangeOutcome =>
  isRepetitionRefusal(words)
    ? unproven('refused as a repetition — not evidence')
    : { kind: 'rejected', message: words };

/** Never throws. Whatever is not exactly of the venue's shape proves nothing. */
export function parseBulkExchangeResponse(
  answer: unknown,
  type: 'order' | 'cancel',
  requested: number,
): BulkExchangeOutcome {
  if (!isRecord(answer)) return unproven('no venue-shaped body');
  const { status, response } = answer;
  if (status === 'err' && typeof response === 'string') return refusalOfAll(response);
  if (status !== 'ok') return unproven('unrecognized venue status');
  if (!isRecord(response) || response.type !== type) {
    return unproven(`response.type is not '${type}' — not evidence`);
  }
  const statuses = isRecord(response.data) ? response.data.statuses : null;
  if (!Array.isArray(statuses) || statuses.length === 0) return unproven('ok with no statuses');
  if (statuses.length !== requested) {
    // What is wrong with the request as a whole is said once: then nothing of it was done.
    const said = statuses.length === 1 ? refusedLeg(statuses[0]) : null;
    return said
      ? refusalOfAll(said.message)
      : unproven('statuses do not cover every requested leg');
  }
  return { kind: 'legs', legs: statuses.map(type === 'cancel' ? cancelLeg : orderLeg) };
}

function cancelLeg(status: unknown): BulkLeg {
  if (status === 'success') return { kind: 'cancelled' };
  return refusedLeg(status) ?? unproven('unrecognized cancel status entry — not evidence');
}

function orderLeg(status: unknown): BulkLeg {
  if (!isRecord(status)) return unproven('unrecognized order status entry — not evidence');
  const refused = refusedLeg(status);
  if (refused) return refused;
  const { filled, resting } = status;
  if (filled !== undefined) {
    const { oid, avgPx, totalSz } = isRecord(filled) ? filled : {};
    return typeof oid === 'number' && typeof avgPx === 'string' && typeof totalSz === 'string'
      ? { kind: 'filled', oid, avgPx, totalSz }
      : unproven('incomplete filled status — not evidence');
  }
  if (resting === undefined) {
    return unproven('unrecognized order status shape — not evidence');
  }
  const oid = isRecord(resting) ? resting.oid : null;
  return typeof oid === 'number'
    ? { kind: 'resting', oid }
    : unproven('incomplete resting status — not evidence');
}

const refusedLeg = (status: unknown): { kind: 'error'; message: string } | null =>
  isRecord(status) && typeof status.error === 'string'
    ? { kind: 'error', message: status.error }
    : null;

/** The places of what was refused because of the builder's fee. */
export function placesRefusedForFee(answer: BulkExchangeOutcome, requested: number): number[] {
  if (answer.kind === 'unproven') return [];
  const said =
    answer.kind === 'legs' ? answer.legs : Array.from({ length: requested }, () => answer);
  return said.flatMap((leg, place) =>
    'message' in leg && leg.kind !== 'unproven' && isBuilderFeeRefusal(leg.message) ? [place] : [],
  );
}

/** An answer in which the parts at these places speak as in the later one. */
export function withLegsAt(
  { legs }: { legs: readonly BulkLeg[] },
  places: readonly number[],
  later: BulkExchangeOutcome,
): BulkExchangeOutcome {
  const saidOf = (place: number): BulkLeg | undefined => {
    if (later.kind === 'legs') return later.legs[places.indexOf(place)];
    return later.kind === 'rejected' ? { kind: 'error', message: later.message } : later;
  };
  return {
    kind: 'legs',
    legs: legs.map((leg, place) => (places.includes(place) ? (saidOf(place) ?? leg) : leg)),
  };
}
