import { useState } from 'react';
import { clock } from '@/platform/clock';
import { useHeldInterval } from '@/venue/screen/useHeldInterval';
import { fmtCountdown, msToNextBoundary } from './timeToFunding';

const countdownNow = () => fmtCountdown(msToNextBoundary(clock.now()));

export function useFundingCountdownText(): string {
  const [text, setText] = useState(countdownNow);
  useHeldInterval(() => setText(countdownNow()), 1000);
  return text;
}
