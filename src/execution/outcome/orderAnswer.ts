import { stopsRefusedSentence } from '@/i18n/sentences';
import { isRecord } from '@/lib/record';
import type { VenueAction } from '@/signing/actions/venueAction';
import { notEvidence } from '../posting/venueErrors';
import { TPSL_UNCONFIRMED_WARNING, type VenueOrderResult } from './orderResult';

/** The order is placed, but the venue names a conditional order only when it is asked for it. */
export interface ArmedAnswer {
  status: 'armed';
  warning?: string;
}

export interface OrderExpectation {
  /** How many legs were sent. */
  legs?: number;
  /** The order itself is a conditional one. */
  triggerPrimary?: boolean;
}

/**
 * Reads the venue's answer to an order. Whatever is not clear is no evidence, neither of success
 * nor of refusal: it always ends in a `VenueBadResponseError`, which callers take for a lost answer.
 */
export function parseOrderResponse(
  answer: unknown,
  { legs, triggerPrimary = false }: OrderExpectation = {},
): VenueOrderResult | ArmedAnswer {
  if (!isRecord(answer)) return notEvidence('no venue-shaped body');
  const { status, response } = answer;
  if (status === 'err' && typeof response === 'string')
    return { status: 'error', message: response };
  if (status !== 'ok') return notEvidence('unrecognized venue status');
  if (!isRecord(response) || response.type !== 'order') {
    return notEvidence("response.type is not 'order' — not evidence");
  }
  const statuses: unknown = isRecord(response.data) ? response.data.statuses : null;
  if (!Array.isArray(statuses) || statuses.length === 0) {
    return notEvidence('ok with no order statuses');
  }
  if (legs !== undefined && statuses.length > legs) {
    return notEvidence('statuses exceed the submitted legs — mismatched envelope, not evidence');
  }
  const [primary, ...children] = statuses as unknown[];
  const warning = childWarning(children, (legs ?? statuses.length) - 1);
  if (triggerPrimary && primary === 'waitingForTrigger') return { status: 'armed', ...warning };
  const order = readPrimary(primary, warning);
  return triggerPrimary && order.status === 'resting' ? { ...order, armed: true } : order;
}

function readPrimary(entry: unknown, warning: { warning?: string }): VenueOrderResult {
  if (!isRecord(entry)) return notEvidence('unrecognized order status entry');
  if (discriminators(entry) > 1) {
    return notEvidence('multiple status discriminators — ambiguous, not evidence');
  }
  const { error, filled, resting } = entry;
  if (typeof error === 'string') return { status: 'error', message: error };
  if (filled !== undefined) {
    if (!isFill(filled)) return notEvidence('incomplete filled status — not evidence');
    const { oid, avgPx, totalSz } = filled;
    return { status: 'filled', oid, avgPx, totalSz, ...warning };
  }
  if (resting !== undefined) {
    if (!hasOid(resting)) return notEvidence('incomplete resting status — not evidence');
    return { status: 'resting', oid: resting.oid, ...warning };
  }
  return notEvidence('unrecognized order status shape');
}

/** What to tell of the take profit and the stop loss. A refusal says more than a doubt. */
function childWarning(children: readonly unknown[], expected: number): { warning?: string } {
  const states = children.map(childState);
  const refusal = states.find((state) => typeof state === 'object');
  if (refusal) return { warning: stopsRefusedSentence(refusal.error) };
  const isUnconfirmed = children.length < expected || states.includes('unconfirmed');
  return isUnconfirmed ? { warning: TPSL_UNCONFIRMED_WARNING } : {};
}

function childState(leg: unknown): 'placed' | 'unconfirmed' | { error: string } {
  if (typeof leg === 'string') return PLACED_CHILD.includes(leg) ? 'placed' : 'unconfirmed';
  if (!isRecord(leg) || discriminators(leg) !== 1) return 'unconfirmed';
  if (typeof leg.error === 'string') return { error: leg.error };
  return hasOid(leg.resting) || isFill(leg.filled) ? 'placed' : 'unconfirmed';
}

const PLACED_CHILD = ['waitingForTrigger', 'waitingForFill', 'success'];

const discriminators = (entry: Record<string, unknown>): number =>
  ['error', 'filled', 'resting'].filter((key) => entry[key] !== undefined).length;

const hasOid = (value: unknown): value is { oid: number } =>
  isRecord(value) && typeof value.oid === 'number';

const isFill = (value: unknown): value is { oid: number; avgPx: string; totalSz: string } =>
  isRecord(value) &&
  typeof value.oid === 'number' &&
  typeof value.avgPx === 'string' &&
  typeof value.totalSz === 'string';

/** What the answer to this action has to look like. */
export function expectationOf(action: VenueAction): OrderExpectation {
  return { legs: expectedOrderLegs(action), triggerPrimary: isTriggerPrimaryAction(action) };
}

export const expectedOrderLegs = ({ orders }: VenueAction): number | undefined =>
  Array.isArray(orders) ? orders.length : undefined;

export function isTriggerPrimaryAction({ orders }: VenueAction): boolean {
  const first: unknown = Array.isArray(orders) ? orders[0] : null;
  return isRecord(first) && isRecord(first.t) && isRecord(first.t.trigger);
}
