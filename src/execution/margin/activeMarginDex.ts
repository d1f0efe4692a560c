let active: string | null = null;
/** Pages in front of the ticket on which all margin is wanted at home. */
let leaving = 0;

/** The dex of the market that the user looks at, or null: the sweeps leave its margin in place. */
export function setActiveMarginDex(dex: string | null | undefined): void {
  active = dex || null;
}

export const getActiveMarginDex = (): string | null => (isMarginLeaving() ? null : active);

/** Until the answered function is called, the sweeps leave no margin in place for a ticket. */
export function releaseActiveMargin(): () => void {
  leaving += 1;
  return () => void (leaving -= 1);
}

/** The user is about to take money out of the main lane. */
export const isMarginLeaving = (): boolean => leaving > 0;
