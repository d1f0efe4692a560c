import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { HL_EXCHANGE_URL } from '@/execution/posting/exchange';
import { orderRoad, type OrderRoad } from '@/execution/posting/orderRoad';
import type { OrderSession } from '@/execution/session/agentSession';
import { keyValueStore } from '@/platform/keyValueStore';
import type { VenueAction } from '@/signing/actions/venueAction';
import { setAgentKeyScope } from '@/signing/keys/agentKeyScope';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import { prepareSigning } from '@/signing/keys/prepareSigning';
import type { MarketList } from '@/signing/markets/marketList';

export const WALLET = `0x${'ab'.repeat(20)}`;

/**
 * How long an order takes from its call to the body at the network, where device, reads and backend
 * answer at once, against signing the same action alone.
 */
export async function againstSignature(
  submit: (session: OrderSession, road: OrderRoad) => Promise<unknown>,
): Promise<number> {
  const device = new Map<string, string>();
  Object.assign(keyValueStore, {
    get: async (key: string) => device.get(key) ?? null,
    set: async (key: string, text: string) => void device.set(key, text),
    remove: async (key: string) => void device.delete(key),
    keys: async () => [...device.keys()],
  });
  const assets = Array.from({ length: 300 }, (_, assetId) => ({
    symbol: `COIN${assetId}`,
    assetId,
    szDecimals: 3,
  }));
  queryClient.setQueryData(queryKeys.hlMarkets, { assets } as unknown as MarketList);
  queryClient.setQueryData(queryKeys.builderFee, { status: 'approved' });
  await setAgentKeyScope({ subject: 'user', wallet: WALLET });
  await getAgentWalletStore().getOrCreateAddress();
  prepareSigning();

  let sentAt = 0;
  const filled = { filled: { oid: 1, avgPx: '100', totalSz: '1' } };
  const accepted = { status: 'ok', response: { type: 'order', data: { statuses: [filled] } } };
  globalThis.fetch = async (url) => {
    if (String(url) !== HL_EXCHANGE_URL) return Response.json({ status: 'booked' });
    sentAt = performance.now();
    return Response.json(accepted);
  };
  let action!: VenueAction;
  const road: OrderRoad = {
    ...orderRoad,
    wait: async () => {},
    signAction(signed, ...rest) {
      action = signed;
      return orderRoad.signAction(signed, ...rest);
    },
  };
  const session = {
    owner: { wallet: WALLET, generation: 0, isSignedIn: () => true },
    ensureAgent: async () => void (await getAgentWalletStore().hasKey()),
    signTypedData: () => Promise.reject(new Error('No margin has to move.')),
  };

  const orders: number[] = [];
  const signatures: number[] = [];
  for (let round = 0; round < 1000; round += 1) {
    const calledAt = performance.now();
    await submit(session, road);
    orders.push(sentAt - calledAt);
    const start = performance.now();
    await orderRoad.signAction(action, 1.7e12 + round, 1.7e12 + 90_000);
    signatures.push(performance.now() - start);
  }
  return Math.min(...orders) / Math.min(...signatures);
}
