import { useLayoutEffect, useRef, useState } from 'react';

/** Whether a sheet is still open, for what has begun in it and ends later. */
export function useIsOpen(open: boolean): () => boolean {
  const isOpen = useRef(open);
  useLayoutEffect(() => {
    isOpen.current = open;
    return () => {
      isOpen.current = false;
    };
  }, [open]);
  const [ask] = useState(() => () => isOpen.current);
  return ask;
}
