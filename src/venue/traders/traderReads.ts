import { createAccountInfo } from '../account/accountInfo';
import { parsePortfolioWindows, type PortfolioWindows } from '../account/portfolio';
import { connection } from '../connection/connection';
import { traderFills, traderPositions } from './traderView';

/** Other traders are looked at on the main network, whatever network this build trades on. */
const { userRead } = createAccountInfo(connection.postInfoBounded, connection.marketInfoUrl);

const portfolioRead = userRead('portfolio', parsePortfolioWindows, 'portfolio');
const positionsRead = userRead('clearinghouseState', traderPositions, 'info');
const fillsRead = userRead('userFills', traderFills, 'info');

const readOptions = (signal: AbortSignal) => ({ priority: 'deferrable', signal }) as const;

export const fetchTraderPortfolio = (
  wallet: string,
  signal: AbortSignal,
): Promise<PortfolioWindows> => portfolioRead(wallet, readOptions(signal));

export async function fetchTrader(wallet: string, signal: AbortSignal) {
  const [positions, fills] = await Promise.all([
    positionsRead(wallet, readOptions(signal)),
    fillsRead(wallet, readOptions(signal)),
  ]);
  return { positions, fills };
}
