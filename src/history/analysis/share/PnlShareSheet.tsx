import { lazy, Suspense } from 'react';
import { SheetForm } from '@/ui/frame/SheetForm';
import { SheetModal } from '@/ui/sheets/SheetModal';
import type { CardResult } from './cardFigures';

// What draws and takes pictures is large, and few need it.
const PnlShare = lazy(async () => ({ default: (await import('./PnlShare')).PnlShare }));

interface PnlShareSheetProps {
  result: CardResult;
  open: boolean;
  onClose: () => void;
}

/** Shares what the range has brought as a picture. */
export const PnlShareSheet = ({ result, open, onClose }: PnlShareSheetProps) => (
  <SheetModal open={open} onClose={onClose}>
    <SheetForm isWide>
      <Suspense>
        <PnlShare result={result} />
      </Suspense>
    </SheetForm>
  </SheetModal>
);
