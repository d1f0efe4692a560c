import { useSignOut } from '@/auth/session/useSignOut';
import { SheetModal } from '@/ui/sheets/SheetModal';
import type { PaymentMethod } from '../orders/onrampCalls';
import { isHandingOff } from './depositCash';
import { DepositCashBody } from './DepositCashBody';
import { useFiatOnramp } from './useFiatOnramp';

interface DepositCashSheetProps {
  open: boolean;
  method: PaymentMethod;
  onClose: () => void;
}

/** Buys USDC with a card, and follows the purchase until the money can be traded. */
export function DepositCashSheet({ open, method, onClose }: DepositCashSheetProps) {
  const { view, controller } = useFiatOnramp();
  const signOut = useSignOut();
  const isLocked = isHandingOff(view.state.kind);
  return (
    <SheetModal
      open={open}
      onClose={() => {
        if (!isLocked) onClose();
      }}
      dragToDismiss={!isLocked}
    >
      <DepositCashBody
        view={view}
        controller={controller}
        method={method}
        onClose={onClose}
        onSignedOut={() => {
          onClose();
          void signOut.run();
        }}
      />
    </SheetModal>
  );
}
