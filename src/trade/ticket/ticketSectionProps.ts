import type { ReactNode } from 'react';
import type { OrderFormIntent, OrderSide } from './intent';
import type { OrderFormProps } from './orderFormProps';
import type { TicketType } from './orderTypes';
import type { TicketMarket } from './readTicket';
import type { ChangeTicket, TicketState } from './ticketState';

/** What the section of an order type works with. */
export interface TicketSectionProps<Type extends TicketType = TicketType> {
  ticket: TicketState<Type>;
  market: TicketMarket;
  change: ChangeTicket;
  /** For a tap: the market may have moved since the ticket was drawn. */
  marketNow: () => TicketMarket;
  /** Gives the order to the host. */
  handOn: (side: OrderSide, intent: OrderFormIntent) => void;
  /** Tells under the ticket why a tap does nothing, until an entry changes. */
  refuse: (reason: string) => void;
  host: Omit<OrderFormProps, 'onSubmit'>;
  /** What the account has for the order: it stands between the boxes and the buttons. */
  children: ReactNode;
}
