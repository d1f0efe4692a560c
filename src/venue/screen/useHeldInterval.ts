import { useEffect, useEffectEvent } from 'react';
import { isHeld } from './screenGate';
import { useScreenHold } from './ScreenHoldProvider';

/** Ticks while the screen is in front, and once when it comes back there. Null: not at all. */
export function useHeldInterval(onTick: (() => void) | null, periodMs: number): void {
  const gate = useScreenHold();
  const isOn = onTick !== null;
  const tick = useEffectEvent(() => onTick?.());
  useEffect(() => {
    if (!isOn) return undefined;
    const timer = setInterval(() => {
      if (!isHeld(gate)) tick();
    }, periodMs);
    const endGate = gate?.subscribe(() => tick());
    return () => {
      clearInterval(timer);
      endGate?.();
    };
  }, [isOn, periodMs, gate]);
}
