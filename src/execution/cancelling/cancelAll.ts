import { dexOf } from '@/lib/venueCoin';
import { buildCancelAction } from '@/signing/actions/orderActions';
import type { MarketList } from '@/signing/markets/marketList';
import { dexesToCancelOn } from '@/venue/userAccount';
import { ensureExitKey, type ExitKeyPolicy } from '../exits/exitKey';
import { CANCEL_ALL_VENUE_READ_FAILED_MSG, readVenueOpenOrdersStrict } from '../exits/strictReads';
import { submitBulkAction } from '../exits/submitBulkAction';
import { bulkExitLanes, exitMarketList, signableExits } from '../markets/exitMarkets';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import type { AgentSession } from '../session/agentSession';
import { still } from '../session/orderOwner';
import type { BracketKind } from '../stops/bracketTriggers';
import {
  cancelOutcome,
  hideCancelledOrders,
  venueOidOf,
  type CancelCounts,
  type OrderRef,
} from './cancelledOrders';
import {
  assertBracketsSeen,
  cancelSnapshotOf,
  ordersInScope,
  type CancelKind,
  type CancelSnapshotRow,
} from './cancelScope';
import { remainsOfSnapshot, type SnapshotNotes, type SnapshotScope } from './cancelSnapshot';

/** These orders, all of a kind, or what is left of an earlier snapshot. */
export type CancelChoice =
  | {
      oids: readonly OrderRef[];
      /** Kinds of stops that are to be armed once these orders are gone. */
      arms?: readonly BracketKind[];
    }
  | {
      scope: {
        kind: CancelKind;
        /** Only this market. */
        symbol?: string;
        /** Builder dexes to look at beside the known ones. */
        dexes?: readonly string[];
      };
    }
  | SnapshotScope;

export interface CancelAllOutcome extends CancelCounts<string>, Partial<SnapshotNotes> {
  /** After a cancel by kind: every perpetual order that was open before it. */
  snapshot?: CancelSnapshotRow[];
}

/** Cancels many orders by what the venue holds now, with one signature. */
export async function cancelAll(
  choice: CancelChoice,
  session: AgentSession,
  { keyPolicy = 'approve', road = orderRoad }: { keyPolicy?: ExitKeyPolicy; road?: OrderRoad } = {},
): Promise<CancelAllOutcome> {
  const { owner } = session;
  if ('oids' in choice && choice.oids.length === 0) throw new Error('Nothing to cancel.');
  await ensureExitKey(keyPolicy, session);
  const list = await exitMarketList();
  if (!list) throw new Error(CANCEL_ALL_VENUE_READ_FAILED_MSG);
  const { orders, ...notes } = await still(owner, chosenOrders(choice, list, owner.wallet));
  const { signable, unsignable } = await signableExits(orders, list);
  const cancels = signable.map(({ market: { assetId: assetIndex }, ...order }) => {
    return { assetIndex, oid: venueOidOf(order) };
  });
  const oids = signable.map(({ venueOrderId }) => venueOrderId);
  if (oids.length === 0) return { ...cancelOutcome(oids), ...notes };

  const answer = await submitBulkAction(
    {
      action: buildCancelAction({ cancels }),
      type: 'cancel',
      legs: cancels.length,
      mayApprove: keyPolicy === 'approve',
    },
    session,
    road,
  );
  const outcome = cancelOutcome(oids, answer);
  const cancelled = new Set(outcome.cancelledOids);
  if (owner.isSignedIn()) {
    hideCancelledOrders(orders.filter(({ venueOrderId }) => cancelled.has(venueOrderId)));
  }
  const failed = outcome.failed + unsignable.length;
  return { ...outcome, failed, attempted: orders.length, ...notes };
}

type ChosenOrders = { orders: readonly OrderRef[] } & Pick<CancelAllOutcome, 'snapshot'> &
  Partial<SnapshotNotes>;

async function chosenOrders(
  choice: CancelChoice,
  list: MarketList,
  wallet: string,
): Promise<ChosenOrders> {
  if ('snapshot' in choice) return remainsOfSnapshot(choice, wallet);
  if ('scope' in choice) {
    const { kind, symbol, dexes } = choice.scope;
    const lanes = dexesToCancelOn(wallet, bulkExitLanes(list, dexes));
    const open = await readVenueOpenOrdersStrict(wallet, lanes);
    return {
      orders: ordersInScope(open, list, kind, symbol),
      snapshot: cancelSnapshotOf(open, list),
    };
  }
  const { oids: orders, arms } = choice;
  const lanes = new Set(orders.map(({ symbol }) => dexOf(symbol) ?? ''));
  assertBracketsSeen(await readVenueOpenOrdersStrict(wallet, [...lanes]), orders, arms);
  return { orders };
}
