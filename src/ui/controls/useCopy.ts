import { useEffect, useState } from 'react';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { copyText } from '@/platform/clipboard';

/** Copies a text, and answers whether the device took it; for a while after each copy `isCopied` holds. */
export function useCopy(copiedMs: number) {
  /** Those that still show: each of them starts the time anew. */
  const [copies, setCopies] = useState(0);
  useEffect(() => {
    if (copies === 0) return undefined;
    const timer = sureTimeout(() => setCopies(0), copiedMs);
    return () => clearSure(timer);
  }, [copies, copiedMs]);

  async function copy(text: string): Promise<boolean> {
    const isTaken = await copyText(text);
    if (isTaken) setCopies((count) => count + 1);
    return isTaken;
  }
  return { isCopied: copies > 0, copy };
}
