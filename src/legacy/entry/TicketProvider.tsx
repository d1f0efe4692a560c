import { lazy, useState, type ReactNode } from 'react';
import { useMarkets } from '@/markets/useMarkets';
import { TicketContext, type TicketActions, type TicketParams } from '../opening/useTicket';
import { LateSheet } from './LateSheet';
import { useSessionState } from './useSessionState';

const TicketSheet = lazy(async () => ({ default: (await import('./olderFamily')).TicketSheet }));
const ManageSheet = lazy(async () => ({ default: (await import('./olderFamily')).ManageSheet }));

interface Opened {
  ticket: TicketParams | null;
  positionId: string | null;
}
const NOTHING: Opened = { ticket: null, positionId: null };

/** Holds the older order ticket and the sheet of a position, above all pages. */
export function TicketProvider({ children }: { children: ReactNode }) {
  const [{ ticket, positionId }, setOpened] = useSessionState(NOTHING);
  const [actions] = useState((): TicketActions => ({
    openTicket: ({ symbol, side }) => setOpened({ ticket: { symbol, side }, positionId: null }),
    openManage: (id) => setOpened({ ticket: null, positionId: id }),
  }));
  const [close] = useState(() => ({
    ticket: () => setOpened((opened) => ({ ...opened, ticket: null })),
    manage: () => setOpened((opened) => ({ ...opened, positionId: null })),
  }));

  return (
    <TicketContext value={actions}>
      {children}
      <KeptMarkets />
      <LateSheet about={ticket} onClose={close.ticket}>
        {(params, sheet) => <TicketSheet {...sheet} params={params} />}
      </LateSheet>
      <LateSheet about={positionId} onClose={close.manage}>
        {(id, sheet) => <ManageSheet {...sheet} positionId={id} />}
      </LateSheet>
    </TicketContext>
  );
}

/** The list of markets is there, and at most half a minute old, whatever page needs it next. */
function KeptMarkets() {
  useMarkets();
  return null;
}
