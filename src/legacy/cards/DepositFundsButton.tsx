import { useState } from 'react';
import { Button } from '@/ui/controls/Button';
import { DepositModal } from './DepositModal';

export function DepositFundsButton() {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Button title="+ Deposit funds" aria-label="Deposit funds" onPress={() => setIsOpen(true)} />
      <DepositModal open={isOpen} onClose={() => setIsOpen(false)} />
    </>
  );
}
