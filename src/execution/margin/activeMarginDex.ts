let active: string | null = null;

/** The dex of the market that the user looks at, or null: the sweeps leave its margin in place. */
export function setActiveMarginDex(dex: string | null | undefined): void {
  active = dex || null;
}

export const getActiveMarginDex = (): string | null => active;
