import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { overlayTombstoneOid } from '@/core/overlay/overlay';
import { buildCancelAction } from '@/signing/actions/orderActions';
import { assertAssetClass, spotAssetId } from '@/signing/markets/assetClass';
import { spotOpenOrdersFromVenue, type SpotOpenOrder } from '@/venue/spot/spotOpenOrders';
import { peekSpotPair } from '@/venue/userAccount';
import { cancelOutcome, type CancelCounts } from '../cancelling/cancelledOrders';
import { readVenueOpenOrdersStrict } from '../exits/strictReads';
import { submitBulkAction } from '../exits/submitBulkAction';
import { assetClassMetaFrom, cachedMarketList } from '../markets/signableMarket';
import { noteCancelledHere } from '../order/ownOrderAcks';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { ensureKey, type AgentSession } from '../session/agentSession';
import { signableSpotPair } from './signableSpotPair';

type SpotOrderRef = Pick<SpotOpenOrder, 'pairIndex' | 'oid'>;

/** These orders, or all that the venue holds. */
export type SpotCancelRequest = { targets: readonly SpotOrderRef[] } | { scope: 'all' };

export type SpotCancelOutcome = CancelCounts<number>;

export async function cancelSpotOrders(
  request: SpotCancelRequest,
  session: AgentSession,
  road: OrderRoad = orderRoad,
): Promise<SpotCancelOutcome> {
  const { owner } = session;
  await ensureKey(session);
  const targets =
    'targets' in request
      ? request.targets
      : spotOpenOrdersFromVenue(await readVenueOpenOrdersStrict(owner.wallet, ['']));
  const oids = targets.map(({ oid }) => oid);
  if (oids.length === 0) return cancelOutcome(oids);

  // A pair that was listed once is known for good: no cancel waits, or fails, for a newer list.
  const unknown = targets.filter(({ pairIndex }) => !peekSpotPair(pairIndex));
  await Promise.all(unknown.map(({ pairIndex }) => signableSpotPair(pairIndex)));
  const known = assetClassMetaFrom(cachedMarketList());
  const cancels = targets.map(({ pairIndex, oid }) => {
    const assetIndex = spotAssetId(pairIndex);
    assertAssetClass(assetIndex, 'spot', known);
    return { assetIndex, oid };
  });
  const answer = await submitBulkAction(
    { action: buildCancelAction({ cancels }), type: 'cancel', legs: cancels.length },
    session,
    road,
  );
  const outcome = cancelOutcome(oids, answer);
  if (owner.isSignedIn()) dropSpotOrders(new Set(outcome.cancelledOids));
  return outcome;
}

function dropSpotOrders(oids: ReadonlySet<number>): void {
  noteCancelledHere([...oids]);
  oids.forEach((oid) => overlayTombstoneOid(String(oid)));
  queryClient.setQueryData<{ oid: number }[]>(queryKeys.spotOrders, (rows) =>
    rows?.filter(({ oid }) => !oids.has(oid)),
  );
}
