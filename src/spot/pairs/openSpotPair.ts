import { pushGuarded } from '@/ui/frame/pushGuarded';

export function openSpotPair(index: number): void {
  pushGuarded({ pathname: '/qelspot/[index]', params: { index: String(index) } });
}
