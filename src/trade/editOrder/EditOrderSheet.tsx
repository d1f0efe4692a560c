import { SheetModal } from '@/ui/sheets/SheetModal';
import { useHeldSheetTarget } from '@/ui/sheets/useHeldSheetTarget';
import { EditOrderForm } from './EditOrderForm';
import type { OrderEditing } from './useOrderEdit';

interface EditOrderSheetProps {
  editing: OrderEditing;
  szDecimalsOf: (symbol: string) => number | undefined;
}

/** Another price or size for a resting order. */
export function EditOrderSheet({ editing, szDecimalsOf }: EditOrderSheetProps) {
  const { target, open, onClosed } = useHeldSheetTarget(editing.edited);
  return (
    <SheetModal open={open} onClose={editing.close} onClosed={onClosed}>
      {target && (
        <EditOrderForm
          key={target.venueOrderId}
          order={target}
          szDecimals={szDecimalsOf(target.symbol)}
          wallet={editing.wallet}
          refusal={editing.refusal}
          busy={editing.busy}
          onConfirm={editing.confirm}
        />
      )}
    </SheetModal>
  );
}
