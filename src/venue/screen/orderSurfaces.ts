import { createListeners } from '@/lib/listeners';
import type { ScreenGate } from './screenGate';

type Surface = Pick<ScreenGate, 'current' | 'subscribe'>;

const surfaces = new Set<Surface>();
const { subscribe, tell } = createListeners();

/** True while an order ticket is in front: the user may be about to trade. */
export function orderSurfaceInFront(): boolean {
  return [...surfaces].some(({ current }) => current);
}

/** Told when an order ticket comes to the front. Answers the removal. */
export const onOrderSurface = subscribe;

/** Counts an order ticket for as long as it is there; answers its removal. */
export function addOrderSurface(surface: Surface): () => void {
  surfaces.add(surface);
  const stopListening = surface.subscribe(tell);
  if (surface.current) tell();
  return () => {
    stopListening();
    surfaces.delete(surface);
  };
}
