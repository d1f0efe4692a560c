import { useEffect, useState } from 'react';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { copyText } from '@/platform/clipboard';

/** Copies a text; for a while after each copy `isCopied` holds. */
export function useCopy(copiedMs: number) {
  /** Those that still show: each of them starts the time anew. */
  const [copies, setCopies] = useState(0);
  useEffect(() => {
    if (copies === 0) return undefined;
    const timer = sureTimeout(() => setCopies(0), copiedMs);
    return () => clearSure(timer);
  }, [copies, copiedMs]);

  async function copy(text: string): Promise<void> {
    if (await copyText(text)) setCopies((count) => count + 1);
  }
  return { isCopied: copies > 0, copy };
}
