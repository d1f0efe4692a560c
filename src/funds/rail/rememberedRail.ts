import type { DepositRailBody } from './fetchDepositRailStatus';

let remembered: DepositRailBody | undefined;

/** What the rail last answered any page; a page that opens now begins with it. */
export const peekDepositRailBody = (): DepositRailBody | undefined => remembered;

export function setRememberedDepositRailBody(body: DepositRailBody | undefined): void {
  remembered = body;
}

export const resetDepositRailCache = (): void => setRememberedDepositRailBody(undefined);
