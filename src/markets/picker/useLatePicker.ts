import { useCallback, useEffect, useState } from 'react';
import { attempt } from '@/core/attempt';
import { whenIdle } from '@/platform/whenIdle';

/** A picker whose code comes after the screen around it: nobody opens it in the first second. */
export function useLatePicker(load: () => Promise<unknown>) {
  /** Null until it was opened for the first time. */
  const [isOpen, setIsOpen] = useState<boolean | null>(null);
  useEffect(() => whenIdle(() => attempt(load)), [load]);
  // Drawn only when its code is here: without a network the screen would break over it.
  const open = useCallback(() => attempt(() => load().then(() => setIsOpen(true))), [load]);
  return { isOpen, open, close: () => setIsOpen(false) };
}
