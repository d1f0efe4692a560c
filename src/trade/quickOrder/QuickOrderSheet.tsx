import type { ReactNode } from 'react';
import { SheetModal } from '@/ui/sheets/SheetModal';
import { QuickOrderTicket, type QuickOrderTicketProps } from './QuickOrderTicket';

interface QuickOrderSheetProps extends QuickOrderTicketProps {
  /** Once the sheet has left the screen. */
  onClosed: () => void;
  /** The sheets that open above this one. */
  children?: ReactNode;
}

/** A short ticket for one market, over the page that shows it. */
export function QuickOrderSheet({ onClosed, children, ...ticket }: QuickOrderSheetProps) {
  const { open, onClose, seed } = ticket;
  return (
    <SheetModal open={open} onClose={onClose} onClosed={onClosed}>
      <QuickOrderTicket key={seed.nonce} {...ticket} />
      {children}
    </SheetModal>
  );
}
