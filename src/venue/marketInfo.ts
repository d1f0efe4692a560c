import type { VenueConnection } from './connection/createConnection';
import type { InfoReadOptions } from './connection/infoReads';
import type { InfoRequest } from './connection/requestWeight';

/** The answer to a question about a coin, from the network that holds its market. */
export async function postMarketInfo(
  { postInfoBounded, infoUrlForCoin }: Pick<VenueConnection, 'postInfoBounded' | 'infoUrlForCoin'>,
  coin: string,
  request: InfoRequest,
  options?: InfoReadOptions,
): Promise<unknown> {
  const response = await postInfoBounded(infoUrlForCoin(coin), request, options);
  if (!response.ok) throw new Error(`info ${response.status}`);
  return response.json();
}
