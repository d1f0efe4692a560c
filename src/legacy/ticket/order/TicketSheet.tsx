import { useState } from 'react';
import { useAuth } from '@/auth/authContext';
import { Sheet } from '@/ui/sheets/Sheet';
import type { TicketParams } from '../../opening/useTicket';
import { firstEntries, reopened } from './ticketEntries';
import { TicketForm } from './TicketForm';

interface TicketSheetProps {
  open: boolean;
  params: TicketParams;
  onClose: () => void;
  onTraded?: (symbol: string) => void;
}

/** The older order ticket: one order for a perpetual, at a price that was quoted before. */
export function TicketSheet({ open, params, onClose, onTraded }: TicketSheetProps) {
  const { symbol, side } = params;
  const isLive = useAuth().mode === 'privy';
  const [entries, setEntries] = useState(() => firstEntries(isLive));
  /** Each opening begins anew, and so does another market while it is open. */
  const about = open ? `${symbol} ${side}` : null;
  const [opening, setOpening] = useState<{ count: number; about: string | null }>({
    count: 0,
    about: null,
  });
  if (about !== opening.about) {
    setOpening({ count: opening.count + (open ? 1 : 0), about });
    if (open) setEntries(reopened(entries, { side, isLive }));
  }
  return (
    <Sheet
      open={open}
      onClose={onClose}
      label="Order ticket"
      tall
      grabber={false}
      keepMounted={false}
    >
      <TicketForm
        key={opening.count}
        symbol={symbol}
        entries={entries}
        onEntries={setEntries}
        open={open}
        onClose={onClose}
        onTraded={onTraded}
      />
    </Sheet>
  );
}
