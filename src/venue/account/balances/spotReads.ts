import type { AccountInfo } from '../accountInfo';
import {
  parseSpotBalances,
  parseSpotUsdc,
  parseSpotUsdcBalance,
  type SpotBalance,
} from './spotBalances';

const TYPE = 'spotClearinghouseState';

export const createSpotReads = ({ userRead }: Pick<AccountInfo, 'userRead'>) => ({
  /** The total. */
  fetchSpotUsdc: userRead(TYPE, parseSpotUsdc, TYPE),
  fetchSpotUsdcBalance: userRead(TYPE, parseSpotUsdcBalance, TYPE),
  /** `rows` is null where the USDC can be read and another balance cannot. */
  fetchSpotState: userRead(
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
