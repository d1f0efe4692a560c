import { createContext, useContext } from 'react';

/** What the older order ticket begins with. */
export interface TicketParams {
  symbol: string;
  side: 'long' | 'short';
}

/** At most one of the two sheets is open. */
export interface TicketActions {
  openTicket: (params: TicketParams) => void;
  /** Changes or closes a position. */
  openManage: (positionId: string) => void;
}

export const TicketContext = createContext<TicketActions | null>(null);

export function useTicket(): TicketActions {
  const actions = useContext(TicketContext);
  if (!actions) throw new Error('useTicket outside TicketProvider');
  return actions;
}
