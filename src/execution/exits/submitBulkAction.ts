import type { VenueAction } from '@/signing/actions/venueAction';
import { submitWithAgent } from '../permission/submitWithAgent';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import type { AgentSession } from '../session/agentSession';
import { still } from '../session/orderOwner';
import { parseBulkExchangeResponse, type BulkExchangeOutcome } from './bulkAnswer';

export interface BulkAction {
  action: VenueAction;
  type: 'order' | 'cancel';
  /** How many orders or cancels it holds. */
  legs: number;
  /** False: a key that the venue has forgotten is not replaced. */
  mayApprove?: boolean;
}

export type BulkAnswer = Exclude<BulkExchangeOutcome, { kind: 'rejected' }>;

/**
 * The way of many closes or cancels to the venue. It is gone once only: a lost answer is thrown as
 * it came (`isVenueResponseLoss`), and what the venue holds from then on shows what became of them.
 */
export async function submitBulkAction(
  { action, type, legs, mayApprove = true }: BulkAction,
  session: AgentSession,
  road: OrderRoad = orderRoad,
): Promise<BulkAnswer> {
  const answer = await submitWithAgent(
    {
      what: type === 'order' ? 'close' : 'cancel',
      mayApprove,
      async submit() {
        const nonce = road.nextNonce();
        const signature = await still(session.owner, road.signAction(action, nonce));
        return parseBulkExchangeResponse(await road.post(action, nonce, signature), type, legs);
      },
      refusalOf: (said) => (said.kind === 'rejected' ? said.message : null),
    },
    session,
  );
  if (answer.kind === 'rejected') throw new Error(answer.message);
  return answer;
}
