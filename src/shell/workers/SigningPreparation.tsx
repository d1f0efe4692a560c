import { useEffect } from 'react';
import { whenIdle } from '@/platform/whenIdle';
import { POSTURE } from '@/settings/posture';
import { prepareSigning } from '@/signing/keys/prepareSigning';

/** By then the first screen has settled, and nobody has filled in an order yet. */
const SETTLED_MS = 3000;

export function SigningPreparation() {
  useEffect(() => {
    if (!POSTURE.executionAllowed) return;
    let callOff = () => {};
    const timer = setTimeout(() => {
      callOff = whenIdle(prepareSigning);
    }, SETTLED_MS);
    return () => {
      clearTimeout(timer);
      callOff();
    };
  }, []);
  return null;
}
