import { beforeEach, expect, test, vi } from 'vitest';
import { keyValueStore } from '@/platform/keyValueStore';
import { persistAmbiguousSetting, readAmbiguousSettings } from '../intents/ambiguousSettings';
import {
  ORDER_TICKET_SURFACE,
  symbolOpsSurface,
  withExclusiveIntentSurface,
} from '../intents/intentSurface';
import {
  clearAllPendingIntents,
  getPendingIntent,
  setPendingIntent,
} from '../intents/pendingIntents';
import { fakeDevice } from '../testing/fakeDevice';
import { ANN, orderIntent } from '../testing/fakeOrder';
import { resolveTicketIntentGated } from './resolveTicketIntent';

const owner = { wallet: ANN, generation: 0, isSignedIn: () => true };
const post = vi.fn(async () => ({
  status: 'ok',
  response: { type: 'order', data: { statuses: [{ resting: { oid: 7 } }] } },
}));
const ask = async () => ({ answer: { status: 'unknownOid' }, clockSample: null });
const road = { store: keyValueStore, post, ask, wait: async () => {} } as never;
let device: Map<string, string>;

beforeEach(() => {
  device = fakeDevice();
  clearAllPendingIntents();
  setPendingIntent(orderIntent());
  post.mockClear();
});

test('an order is not sent again under a leverage that nobody knows', async () => {
  await persistAmbiguousSetting({
    user: ANN,
    symbol: 'BTC',
    attempted: { type: 'cross', value: 5 },
    at: 9,
  });
  const resolving = resolveTicketIntentGated(owner, 'BTC', road);
  await expect(resolving).rejects.toThrow('the earlier order was not re-sent');
  expect(post).not.toHaveBeenCalled();
  expect(getPendingIntent(ORDER_TICKET_SURFACE)).toBeDefined();
});

test('a setting whose record is damaged counts as unknown', async () => {
  const prefix = `vorlo.pendingIntent.v1.${ANN.toLowerCase()}.ambiguousSetting.`;
  device.set(`${prefix}BTC`, '{');
  device.set(prefix, '{}');
  expect(await readAmbiguousSettings(ANN)).toEqual([{ user: ANN, symbol: 'BTC', at: 0 }]);
});

test('while an order may go out again, nobody else changes its market', async () => {
  const busy = { name: 'IntentSurfaceBusyError' };
  await withExclusiveIntentSurface(owner, symbolOpsSurface('BTC'), 'setting', async () => {
    await expect(resolveTicketIntentGated(owner, 'ETH', road)).rejects.toMatchObject(busy);
    await expect(resolveTicketIntentGated(owner, undefined, road)).rejects.toMatchObject(busy);
    expect(await resolveTicketIntentGated(owner, 'BTC', road)).toMatchObject({
      result: { status: 'resting' },
    });
  });
});
