import { livePnl } from '@/portfolio/livePnl';
import { useLiveMark } from '@/venue/prices/useLiveMarks';
import type { ManagedPosition } from './useManagedPosition';

/** What a position is worth at the price of this moment. Samples stay as they are. */
export function useLivePnl({ figures, isFixture }: ManagedPosition) {
  const live = useLiveMark(isFixture ? null : figures.coin);
  return { mark: live ?? figures.mark, pnl: livePnl(figures, live) };
}
