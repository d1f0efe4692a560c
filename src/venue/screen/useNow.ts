import { useState } from 'react';
import { clock } from '@/platform/clock';
import { useHeldInterval } from './useHeldInterval';

const EVERY_MS = 30_000;

/** The time of day for texts like "2m ago". */
export function useNow(): number {
  const [now, setNow] = useState(clock.now);
  useHeldInterval(() => setNow(clock.now()), EVERY_MS);
  return now;
}
