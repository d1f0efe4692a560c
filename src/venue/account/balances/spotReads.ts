import type { AccountInfo } from '../accountInfo';
import {
  parseSpotBalances,
  parseSpotUsdc,
  parseSpotUsdcBalance,
  type SpotBalance,
  type SpotUsdcBalance,
} from './spotBalances';

export interface SpotState {
  usdc: SpotUsdcBalance;
  /** Null where the USDC can be read and another balance cannot. */
  rows: SpotBalance[] | null;
}

const TYPE = 'spotClearinghouseState';

export const createSpotReads = ({ userRead }: Pick<AccountInfo, 'userRead'>) => ({
  /** The total. */
  fetchSpotUsdc: userRead(TYPE, parseSpotUsdc, TYPE),
  fetchSpotUsdcBalance: userRead(TYPE, parseSpotUsdcBalance, TYPE),
  fetchSpotState: userRead<SpotState>(
    TYPE,
    (answer) => ({ usdc: parseSpotUsdcBalance(answer), rows: rowsOrNull(answer) }),
    TYPE,
  ),
  fetchSpotBalances: userRead(TYPE, parseSpotBalances),
});

export type SpotReads = ReturnType<typeof createSpotReads>;

function rowsOrNull(answer: unknown): SpotBalance[] | null {
  try {
    return parseSpotBalances(answer);
  } catch {
    return null;
  }
}
