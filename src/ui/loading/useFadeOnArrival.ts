import { useState } from 'react';
import { isSettled, type LoadPhase } from './loadPhase';

/** Content that arrives after a wait fades in; content that was there from the start does not. */
export function useFadeOnArrival(phase: LoadPhase): boolean {
  const [hasWaited, setHasWaited] = useState(false);
  const settled = isSettled(phase);
  if (!settled && !hasWaited) setHasWaited(true);
  return settled && hasWaited;
}
