import { useEffect, useState, type ReactNode } from 'react';
import { useStore } from 'zustand';
import { dialogStore } from '@/platform/dialogs';
import { useStableCallback } from '../useStableCallback';
import { SheetWindow } from './SheetWindow';

export interface SheetModalProps {
  open: boolean;
  /** The sheet asks; its owner closes it by setting `open` to false, or keeps it. */
  onClose: () => void;
  /** Once the sheet has left the screen. Open a following sheet here, never beside the close. */
  onClosed?: () => void;
  /** The sheet rises with the keyboard. */
  avoidKeyboard?: boolean;
  dragToDismiss?: boolean;
  children?: ReactNode;
}

/** A bottom sheet above the whole app. Its content exists only while the sheet is on screen. */
export function SheetModal({ open, onClosed, ...window }: SheetModalProps) {
  const [isOnScreen, setIsOnScreen] = useState(false);
  const [timesLeft, setTimesLeft] = useState(0);
  // Some open by themselves, and would cover a question that nobody could answer then.
  const isAsked = useStore(dialogStore, (dialogs) => dialogs.open.length > 0);
  if (open && !isOnScreen && !isAsked) setIsOnScreen(true);

  const onLeft = useStableCallback(() => {
    if (open) return; // opened again in the meantime
    setIsOnScreen(false);
    setTimesLeft((times) => times + 1);
  });
  const tellOwner = useStableCallback(() => onClosed?.());
  useEffect(() => {
    if (timesLeft > 0) tellOwner();
  }, [timesLeft, tellOwner]);

  return isOnScreen ? <SheetWindow {...window} open={open} onLeft={onLeft} /> : null;
}
