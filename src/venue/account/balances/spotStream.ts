import { isRecord } from '@/lib/record';
import type { Lanes } from '../../connection/lanes';
import { parseSpotBalances, type SpotBalance } from './spotBalances';

/** The user's spot balances with each change; answers what ends it. */
export function followSpotState(
  { subscribe }: Pick<Lanes, 'subscribe'>,
  user: string,
  onBalances: (balances: SpotBalance[]) => void,
): () => void {
  return subscribe({ type: 'spotState', user: user.toLowerCase() }, (data) => {
    const balances = balancesIn(data);
    if (balances) onBalances(balances);
  });
}

/** They may lie one level deeper. Null: nothing that can be read. */
function balancesIn(data: unknown): SpotBalance[] | null {
  const isNested = isRecord(data) && data.balances === undefined;
  try {
    return parseSpotBalances(isNested ? data.spotState : data);
  } catch {
    return null;
  }
}
