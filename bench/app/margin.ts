import type { VenueMarkets } from '@contract/backend';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { ensureMarginFor } from '@/execution/margin/ensureMarginFor';
import { sentClearinghouse } from '@/venue/testing/accountAnswers';
import { fetchDexAccount, resolveAccountMode } from '@/venue/userAccount';
import { signedBody } from '../phone/signedBody';

/** What every opening order asks for before it is signed, against signing it. */
export async function coveredLaneAgainstSignature(): Promise<number> {
  const wallet = '0xabc';
  queryClient.setQueryData(queryKeys.hlMarkets, { env: 'testnet', assets: manyMarkets() });
  const { fetch } = globalThis;
  globalThis.fetch = async (_, init) =>
    Response.json(/userAbstraction/.test(String(init?.body)) ? 'default' : sentClearinghouse());
  await Promise.all([resolveAccountMode(wallet), fetchDexAccount(wallet, '')]);
  globalThis.fetch = () => Promise.reject(new Error('A covered lane needs no request.'));

  const owner = { wallet, generation: 0, isSignedIn: () => true };
  const signTypedData = () => Promise.reject(new Error('Nothing is to be signed.'));
  const terms = { symbol: 'BTC', side: 'long', size: '0.01', collateral: '100.00' } as const;
  const order = { owner, signTypedData, ...terms };
  let nonce = 1.7e12;
  const ensured: number[] = [];
  const signed: number[] = [];
  // In turns: whatever else the machine does, slows both down.
  for (let round = 0; round < 100; round++) {
    ensured.push(await timed(() => ensureMarginFor(order)));
    signed.push(await timed(() => signedBody(nonce++)));
  }
  globalThis.fetch = fetch;
  return Math.min(...ensured) / Math.min(...signed);
}

async function timed(run: () => unknown): Promise<number> {
  const start = performance.now();
  for (let i = 0; i < 10; i++) await run();
  return performance.now() - start;
}

const manyMarkets = (): VenueMarkets['assets'] =>
  Array.from({ length: 400 }, (_, index) => ({
    symbol: index < 200 ? `COIN${index}` : `dex${index % 10}:COIN${index}`,
    assetId: index,
    szDecimals: 3,
    maxLeverage: 20,
    ...(index >= 200 && { dex: `dex${index % 10}` }),
  }));
