import { SPOT_ORDER_TICKET_SURFACE } from '../intents/intentSurface';
import { usePendingIntent } from '../intents/usePendingIntent';
import type { PendingIntentHandle } from '../order/usePendingOrderIntent';
import { useOrderSession } from '../permission/useOrderSession';
import { recheckSpotTicketIntent } from './spotTicketIntent';

/** The spot ticket's view of an order that is not confirmed yet. */
export function usePendingSpotOrderIntent(): PendingIntentHandle {
  const pending = usePendingIntent(SPOT_ORDER_TICKET_SURFACE);
  const openSession = useOrderSession();
  return { pending, recheck: async () => recheckSpotTicketIntent(openSession().owner) };
}
