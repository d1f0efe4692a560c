import { useEffect } from 'react';
import { addOrderSurface } from './orderSurfaces';
import { createScreenGate, type ScreenGate } from './screenGate';

/** Registers an order ticket: always in front (true), by the focus of its screen, or not at all. */
export function useOrderSurface(surface: ScreenGate | boolean): void {
  useEffect(() => {
    if (surface === false) return undefined;
    return addOrderSurface(surface === true ? createScreenGate(true) : surface);
  }, [surface]);
}
