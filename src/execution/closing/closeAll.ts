import { api } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { buildBulkReduceAction } from '@/signing/actions/orderActions';
import { ensureExitKey, type ExitKeyPolicy } from '../exits/exitKey';
import { CLOSE_ALL_VENUE_READ_FAILED_MSG, readVenuePositionsStrict } from '../exits/strictReads';
import { submitBulkAction, type BulkAnswer } from '../exits/submitBulkAction';
import { bulkExitLanes, exitMarketList, signableExits } from '../markets/exitMarkets';
import { markPosting, patchPositionsAtAck, type PostingMark } from '../order/ackPatches';
import { noteOwnOrderAck } from '../order/ownOrderAcks';
import { resolveOrderBuilder } from '../order/resolveOrderBuilder';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import type { AgentSession } from '../session/agentSession';
import type { ExitOwner } from '../session/exitOwner';
import { still } from '../session/orderOwner';
import {
  closeAllOutcome,
  plannedClose,
  positionsToClose,
  type CloseAllOutcome,
  type PlannedClose,
} from './closeAllLegs';

export interface CloseAllRequest {
  scope: {
    /** Only this market. */
    symbol?: string;
    /** Builder dexes to look at beside the known ones. */
    dexes?: readonly string[];
  };
  keyPolicy?: ExitKeyPolicy;
  /** Who it was that confirmed. */
  owner?: ExitOwner;
}

/** Closes at market what the venue holds for the user, with one signature. */
export async function closeAll(
  { scope, keyPolicy = 'approve' }: Omit<CloseAllRequest, 'owner'>,
  session: AgentSession,
  road: OrderRoad = orderRoad,
): Promise<CloseAllOutcome> {
  const { owner } = session;
  await ensureExitKey(keyPolicy, session);
  const open = readOpenPositions(owner.wallet, scope.dexes);
  const { list, positions } = await still(owner, open);
  const chosen = positionsToClose(positions, list, scope.symbol);
  if (chosen.length === 0) {
    invalidate(queryKeys.positions);
    return { closed: 0, partial: 0, failed: 0, attempted: 0, legs: [] };
  }
  const { signable, unsignable } = await signableExits(chosen, list);
  const planned = signable.map(plannedClose);
  const builder = await resolveOrderBuilder(true);
  const posted = planned.map(({ symbol }) => markPosting(symbol));
  const answer = await submitBulkAction(
    {
      action: buildBulkReduceAction(planned, builder ?? undefined),
      type: 'order',
      legs: planned.length,
      ...(builder && {
        withoutBuilder: (places) => buildBulkReduceAction(places.map((place) => planned[place]!)),
      }),
      mayApprove: keyPolicy === 'approve',
    },
    session,
    road,
  ).finally(() => {
    if (owner.isSignedIn()) convergePositions();
  });
  if (owner.isSignedIn()) showClosed(planned, answer, posted);
  return closeAllOutcome(planned, answer, unsignable);
}

/** On all dexes, and the markets to name them by. */
export async function readOpenPositions(wallet: string, dexes?: readonly string[]) {
  const list = await exitMarketList();
  if (!list) throw new Error(CLOSE_ALL_VENUE_READ_FAILED_MSG);
  const lanes = bulkExitLanes(list, dexes);
  const positions = await readVenuePositionsStrict(wallet, lanes);
  return { list, lanes, positions };
}

/** These orders have no record: the backend learns of them from the user's fills, and reads them now. */
function convergePositions(): void {
  const refresh = () => invalidate(queryKeys.positions, queryKeys.orders);
  api.POST('/v1/positions/converge').then(refresh, refresh);
}

function showClosed(
  planned: readonly PlannedClose[],
  answer: BulkAnswer,
  posted: readonly PostingMark[],
): void {
  if (answer.kind !== 'legs') return;
  planned.forEach(({ symbol, isBuy }, place) => {
    const leg = answer.legs[place];
    if (leg?.kind !== 'filled') return;
    const side = isBuy ? 'long' : 'short';
    noteOwnOrderAck(leg.oid);
    const terms = { symbol, side, reduceOnly: true, collateral: '0', leverage: '1' } as const;
    patchPositionsAtAck(terms, leg, posted[place]);
  });
}
