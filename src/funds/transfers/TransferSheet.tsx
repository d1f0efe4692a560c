import { useState } from 'react';
import { useAuth } from '@/auth/authContext';
import { SheetModal } from '@/ui/sheets/SheetModal';
import { TransferForm } from './TransferForm';

interface TransferSheetProps {
  open: boolean;
  onClose: () => void;
  /** Opened for coins to buy: money is wanted in Spot. */
  toSpot?: boolean;
}

/**
 * Moves USDC between the spot and the perpetual account. For accounts that have both. What was typed
 * is still there at the next opening; nothing else is.
 */
export function TransferSheet({ open, onClose, toSpot = false }: TransferSheetProps) {
  const { walletAddress } = useAuth();
  const [typed, setTyped] = useState('');
  const [opening, setOpening] = useState({ open, count: 0 });
  if (open !== opening.open) setOpening({ open, count: opening.count + (open ? 1 : 0) });
  return (
    <SheetModal open={open} onClose={onClose}>
      <TransferForm
        key={`${walletAddress} ${opening.count}`}
        isOpen={open}
        toSpot={toSpot}
        typed={typed}
        onType={setTyped}
        onClose={onClose}
      />
    </SheetModal>
  );
}
