import type { InfoReadOptions } from '../connection/infoReads';
import type { AccountInfo } from './accountInfo';
import { parseBorrowLendReserves, parseBorrowLendUserState } from './balances/borrowLend';
import { parseExtraAgents, parseUserRole } from './identity';
import { parsePortfolioWindows } from './portfolio';
import { parseUserFees, parseUserSpotFees } from './userFees';

/** What the venue keeps about a user beside money and orders. */
export const createProfileReads = ({ postAccountInfo, userRead }: AccountInfo) => ({
  fetchRawPortfolio: userRead('portfolio', parsePortfolioWindows, 'portfolio'),
  fetchUserFees: userRead('userFees', parseUserFees),
  fetchUserSpotFees: userRead('userFees', parseUserSpotFees),
  fetchUserRole: userRead('userRole', parseUserRole),
  fetchExtraAgents: userRead('extraAgents', parseExtraAgents),
  fetchBorrowLendUserState: userRead('borrowLendUserState', parseBorrowLendUserState),
  async fetchBorrowLendReserves(options?: InfoReadOptions) {
    const type = 'allBorrowLendReserveStates';
    return parseBorrowLendReserves(await postAccountInfo({ type }, options, type));
  },
});
