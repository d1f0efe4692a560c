import { create } from 'zustand';

/** Where a total comes from. */
export type TotalSource = 'live' | 'stale' | 'unverified' | 'loading' | 'unavailable' | 'mock';

interface AccountFundedView {
  /** Whether the user has money at the venue. Null while nobody knows. */
  funded: boolean | null;
  provenance: TotalSource | null;
}

const UNKNOWN: AccountFundedView = { funded: null, provenance: null };

export const useAccountFundedView = create<AccountFundedView>(() => UNKNOWN);

/** For whoever shows what the account is worth. */
export function publishAccountFundedView(value: number | null, provenance: TotalSource): void {
  const funded = accountFundedFrom(value, provenance);
  const held = useAccountFundedView.getState();
  if (held.funded === funded && held.provenance === provenance) return;
  useAccountFundedView.setState({ funded, provenance });
}

export function accountFundedFrom(value: number | null, provenance: TotalSource): boolean | null {
  if (!['live', 'stale', 'unverified'].includes(provenance)) return null;
  return value !== null && Number.isFinite(value) && value > 0;
}

export function resetAccountFundedView(): void {
  if (useAccountFundedView.getState() !== UNKNOWN) useAccountFundedView.setState(UNKNOWN);
}
