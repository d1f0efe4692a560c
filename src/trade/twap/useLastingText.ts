import { useState } from 'react';
import { venueNowMs } from '@/execution/posting/venueClock';
import { useHeldInterval } from '@/venue/screen/useHeldInterval';
import { fmtLasting, type TwapTabRow } from './twapRows';

/** How long a TWAP has run, to the second while it does. */
export function useLastingText({ state, endedAt }: TwapTabRow): string {
  const [now, setNow] = useState(venueNowMs);
  useHeldInterval(endedAt === undefined ? () => setNow(venueNowMs()) : null, 1000);
  return fmtLasting((endedAt ?? now) - state.timestamp);
}
