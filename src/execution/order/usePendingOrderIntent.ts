import { ORDER_TICKET_SURFACE } from '../intents/intentSurface';
import type { DurableOrderIntent } from '../intents/orderIntent';
import { usePendingIntent } from '../intents/usePendingIntent';
import type { VenueOrderResult } from '../outcome/orderResult';
import { useOrderSession } from '../permission/useOrderSession';
import { recheckTicketIntent } from './resolveTicketIntent';

export interface PendingIntentHandle {
  /** Absent when the ticket is free. */
  pending: DurableOrderIntent | undefined;
  /** Asks the venue what became of it; null when there was nothing to ask about. */
  recheck: () => Promise<VenueOrderResult | null>;
}

/** The perpetual ticket's view of an order that is not confirmed yet. */
export function usePendingOrderIntent(): PendingIntentHandle {
  const pending = usePendingIntent(ORDER_TICKET_SURFACE);
  const openSession = useOrderSession();
  return { pending, recheck: async () => recheckTicketIntent(openSession().owner) };
}
