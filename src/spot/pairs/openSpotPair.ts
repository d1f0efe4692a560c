import { isBuilt } from '@/ui/frame/isBuilt';
import { pushGuarded } from '@/ui/frame/pushGuarded';

/** Opens the page of a pair; while there is none, the pair in the trade tab. */
export function openSpotPair(index: number): void {
  const page = { pathname: '/qelspot/[index]', params: { index: String(index) } } as const;
  const tradeTab = {
    pathname: '/qfutures',
    params: { cls: 'spot', index: String(index) },
  } as const;
  pushGuarded(isBuilt(page) ? page : tradeTab);
}
