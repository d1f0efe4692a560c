import type { FiatOnrampController } from './fiatOnrampController';

let current: FiatOnrampController | null = null;

/** The app's controller, if anybody has needed one yet: its code is not there before. */
export const peekFiatOnrampController = (): FiatOnrampController | null => current;

/** The one before forgets all it knows. */
export function setFiatOnrampController(next: FiatOnrampController | null): void {
  current?.reset();
  current = next;
}

export const resetFiatOnramp = (): void => current?.reset();
