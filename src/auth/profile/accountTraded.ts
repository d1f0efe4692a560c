import { create } from 'zustand';

interface AccountTradedView {
  /** Trimmed and in lower case. */
  address: string | null;
  /** Null while it is not known whether that account has traded. */
  traded: boolean | null;
}

const UNKNOWN: AccountTradedView = { address: null, traded: null };

export const useAccountTradedView = create<AccountTradedView>(() => UNKNOWN);

const normalized = (address: string) => address.trim().toLowerCase();

/** Who has traded once has traded for good: for one address, true never goes back. */
export function publishAccountTraded(address: string, traded: boolean): void {
  const owner = normalized(address);
  if (!owner) return;
  const held = useAccountTradedView.getState();
  if (held.address === owner && (held.traded === true || held.traded === traded)) return;
  useAccountTradedView.setState({ address: owner, traded });
}

/** Null when the view speaks of another account, or of none. */
export function accountTradedFor(
  view: AccountTradedView,
  address: string | null | undefined,
): boolean | null {
  return address && normalized(address) === view.address ? view.traded : null;
}

export function resetAccountTradedView(): void {
  const { address, traded } = useAccountTradedView.getState();
  if (address !== null || traded !== null) useAccountTradedView.setState(UNKNOWN);
}
