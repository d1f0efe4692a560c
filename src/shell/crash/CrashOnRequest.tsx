import { useGlobalSearchParams } from 'expo-router';
import { useEffect, useState } from 'react';

let crashed = false;

/**
 * For sandbox builds: `?crash` behind the address of any page breaks it, once for each time that the
 * app starts.
 */
export function CrashOnRequest() {
  const asked = useGlobalSearchParams().crash !== undefined;
  const [crashing, setCrashing] = useState(false);

  useEffect(() => {
    if (!asked || crashed) return;
    crashed = true;
    queueMicrotask(() => setCrashing(true));
  }, [asked]);

  // React draws a broken page a second time before it gives up: the state outlives that.
  if (crashing) throw new Error('This page was asked to crash.');
  return null;
}
