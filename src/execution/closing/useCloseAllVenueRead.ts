import { useOrderSession } from '../permission/useOrderSession';
import { assertSignedIn } from '../session/orderOwner';
import { readOpenPositions } from './closeAll';
import { closeAllSnapshot, type CloseAllVenueSnapshot } from './closeAllSnapshot';

export function useCloseAllVenueRead() {
  const openSession = useOrderSession();
  return async ({ dexes }: { dexes?: readonly string[] } = {}): Promise<CloseAllVenueSnapshot> => {
    const { owner } = openSession();
    const { lanes, positions } = await readOpenPositions(owner.wallet, dexes);
    assertSignedIn(owner);
    return closeAllSnapshot(positions, lanes);
  };
}
