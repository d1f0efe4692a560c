import { vi } from 'vitest';
import { api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { advanceIntentSession } from '@/core/intentSession';
import { keyValueStore } from '@/platform/keyValueStore';
import { clearAllPendingIntents } from '../intents/pendingIntents';
import { restoreDurableIntents } from '../order/restoreDurableIntents';
import { submitSignedOrder } from '../order/submitSignedOrder';
import type { OrderRoad } from '../posting/orderRoad';
import { orderOwner, type Identity } from '../session/orderOwner';
import { fakeDevice } from './fakeDevice';
import { ANN, orderParams, SIGNATURE } from './fakeOrder';

/** What every call runs through that an order waits for. */
export type Strike = (call: () => unknown, name: string) => Promise<unknown>;

const undisturbed: Strike = async (call) => call();

/** A person with a device, a venue that carries out each signed request once, and a backend. */
export function orderWorld() {
  const device = fakeDevice();
  const live: { current: Identity } = { current: {} };
  /** By client order id, oldest first. */
  const placed: string[] = [];
  const booked = new Set<string>();
  const usedNonces = new Set<number>();
  let now = 1_790_000_000_000;

  vi.spyOn(api, 'POST').mockImplementation((async (_: string, { body }: never) => {
    booked.add((body as { clientOrderId: string }).clientOrderId);
    return { data: { status: 'resting' } };
  }) as never);
  queryClient.setQueryData(queryKeys.builderFee, { status: 'none' });
  queryClient.setQueryData(queryKeys.hlMarkets, {
    env: 'testnet',
    assets: [{ symbol: 'BTC', assetId: 0, szDecimals: 3 }],
  });

  const calls: Pick<OrderRoad, 'signAction' | 'post' | 'ask'> = {
    signAction: async () => SIGNATURE,
    async post({ orders }, nonce) {
      if (usedNonces.has(nonce)) return { status: 'err', response: 'Invalid nonce' };
      usedNonces.add(nonce);
      placed.push((orders as unknown as [{ c: string }])[0].c);
      const statuses = [{ resting: { oid: placed.length } }];
      return { status: 'ok', response: { type: 'order', data: { statuses } } };
    },
    async ask({ oid: cloid }) {
      const oid = placed.indexOf(cloid as string) + 1;
      const order = { status: 'open', order: { oid, cloid, origSz: '2', sz: '2' } };
      const answer = oid ? { status: 'order', order } : { status: 'unknownOid' };
      return { answer, clockSample: null, observedAtMs: now };
    },
  };
  const roadThrough = (strike: Strike): OrderRoad => ({
    ...through(strike, calls),
    store: through(strike, keyValueStore),
    now: () => now,
    nextNonce: () => ++now,
    wait: async () => {},
    saysOffline: async () => false,
  });

  return {
    live,
    placed,
    booked,
    recordsLeft: () => [...device.keys()].filter((key) => /pendingIntent|orderRecord/.test(key)),

    /** A new start of the app, or a new session in it. */
    async restart() {
      advanceIntentSession();
      clearAllPendingIntents();
      live.current = { wallet: ANN, subject: 'ann' };
      await restoreDurableIntents(ANN, () => true, roadThrough(undisturbed));
    },

    /** Confirms a new order. Answers its id, and the name of the error that the user reads. */
    async tap(strike = undisturbed): Promise<{ cloid: string; failure?: string }> {
      const cloid = `0x${String(++now).padStart(32, '0')}`;
      const session = {
        owner: orderOwner(live),
        ensureAgent: async () => {},
        signTypedData: async () => SIGNATURE,
      };
      const order = orderParams({ clientOrderId: cloid });
      return submitSignedOrder(order, session, roadThrough(strike)).then(
        () => ({ cloid }),
        (error: Error) => ({ cloid, failure: error.name }),
      );
    },
  };
}

const through = <Calls extends object>(strike: Strike, calls: Calls): Calls =>
  new Proxy(calls, {
    get:
      (all, name: string) =>
      (...args: unknown[]) =>
        strike(() => (all[name as keyof Calls] as (...args: unknown[]) => unknown)(...args), name),
  });
