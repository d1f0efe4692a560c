import { useEffect, useRef, useState } from 'react';
import { attempt } from '@/core/attempt';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { clock } from '@/platform/clock';
import { haptics } from '@/platform/haptics';
import { useStableCallback } from '@/ui/useStableCallback';
import { readScannedCode, type ScanRefusal } from './scannedAddress';

/** The camera tells of the same code many times a second. */
const REST_MS = 1_400;
const REFUSAL_SHOWN_MS = 2_000;

/** Takes the first good address, and says of all other codes what is wrong with them. */
export function useScan(onAddress: (address: string) => void) {
  const scan = useRef({ isDone: false, handledAt: -Infinity });
  const [refused, setRefused] = useState<{ why: ScanRefusal } | null>(null);
  useEffect(() => {
    if (!refused) return undefined;
    const timer = sureTimeout(() => setRefused(null), REFUSAL_SHOWN_MS);
    return () => clearSure(timer);
  }, [refused]);

  const onCode = useStableCallback((text: string) => {
    const now = clock.monotonic();
    if (scan.current.isDone || now - scan.current.handledAt < REST_MS) return;
    const code = readScannedCode(text);
    scan.current = { isDone: 'address' in code, handledAt: now };
    if ('address' in code) {
      attempt(haptics.success);
      onAddress(code.address);
    } else {
      attempt(haptics.failure);
      setRefused({ why: code.refusal });
    }
  });
  return { refusal: refused?.why ?? null, onCode };
}
