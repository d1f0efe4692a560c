import { lazy, Suspense } from 'react';
import { SheetForm } from '@/ui/frame/SheetForm';
import { SheetModal } from '@/ui/sheets/SheetModal';
import { useHeldSheetTarget } from '@/ui/sheets/useHeldSheetTarget';
import type { PositionShareSnapshot } from './shareSnapshot';

// What draws and takes pictures is large, and few need it.
const ShareCards = lazy(async () => ({ default: (await import('./ShareCards')).ShareCards }));

interface PositionShareSheetProps {
  /** Null: closed. */
  snapshot: PositionShareSnapshot | null;
  onClose: () => void;
}

/** Shares the result of a position as a picture, or as a line of text. */
export function PositionShareSheet({ snapshot, onClose }: PositionShareSheetProps) {
  const { target, open, onClosed } = useHeldSheetTarget(snapshot);
  return (
    <SheetModal open={open} onClose={onClose} onClosed={onClosed}>
      {target && (
        <SheetForm isWide>
          <Suspense>
            <ShareCards snapshot={target} />
          </Suspense>
        </SheetForm>
      )}
    </SheetModal>
  );
}
