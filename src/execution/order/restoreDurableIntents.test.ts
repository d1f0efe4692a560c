import { beforeEach, expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { answerDialog, dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import { keyValueStore } from '@/platform/keyValueStore';
import { useToast } from '@/ui/notices/toast';
import { setExecutionFeatures } from '../executionFeatures';
import { writeOrderIntent } from '../intents/intentRecords';
import { clearAllPendingIntents, listPendingIntents } from '../intents/pendingIntents';
import { readMissingStops } from '../missingStops/missingStops';
import { fakeDevice } from '../testing/fakeDevice';
import { ANN, CLOID, orderIntent, orderParams } from '../testing/fakeOrder';
import { restoreDurableIntents } from './restoreDurableIntents';

const stops = { tpsl: { sl: { triggerPx: '80', limitPx: '70' } } };
const post = vi.fn();
const ask = vi.fn();
const road = { store: keyValueStore, post, ask, wait: async () => {} } as never;
const hydratePendingWithdrawal = vi.fn(async () => {});

const KNOWN = {
  status: 'order',
  order: { status: 'open', order: { oid: 7, cloid: CLOID, origSz: '2', sz: '2' } },
};
const venueSays = (answer: unknown) =>
  ask.mockResolvedValue({ answer, clockSample: null, observedAtMs: null });

beforeEach(async () => {
  fakeDevice();
  clearAllPendingIntents();
  dismissAllDialogs();
  post.mockReset();
  setExecutionFeatures({ hydratePendingWithdrawal });
  vi.spyOn(api, 'POST')
    .mockReset()
    .mockResolvedValue({ data: { status: 'resting' } } as never);
  await writeOrderIntent(orderIntent(undefined, stops));
});

const restore = (isWanted = () => true) => restoreDurableIntents(ANN, isWanted, road);

test('what the venue knows is settled and booked, and missing protection is told', async () => {
  venueSays(KNOWN);
  await restore();
  expect(listPendingIntents()).toEqual([]);
  expect(api.POST).toHaveBeenCalledTimes(1);
  expect(hydratePendingWithdrawal).toHaveBeenCalledWith(ANN);
  expect(dialogStore.getState().open).toMatchObject([
    {
      title: 'Order placed — TP/SL not confirmed',
      message: expect.stringContaining('BTCUSDC: Your earlier order is open.'),
    },
  ]);
});

const FILLED = { ...KNOWN, order: { ...KNOWN.order, status: 'filled' } };

/** What has ended in this run of the app stays over: each is signed at another time. */
let signedAt = 1_791_000_000_000;

test.each([
  [FILLED, 'BTCUSDC: Your earlier order was filled.'],
  [
    { ...KNOWN, order: { ...KNOWN.order, status: 'perpMarginRejected' } },
    'BTCUSDC: Your earlier order was not executed (Not enough margin).',
  ],
  // A day later: there is no ticket that could be tapped again.
  [{ status: 'unknownOid' }, 'BTCUSDC: Your earlier order was not executed (it expired).'],
])(
  'whoever was left without a receipt reads what became of the order (%#)',
  async (answer, told) => {
    await writeOrderIntent(orderIntent((signedAt += 1000)));
    ask.mockResolvedValue({ answer, clockSample: null, observedAtMs: 1_791_086_400_000 });
    await restore();
    expect(useToast.getState().message).toBe(told);
    expect(dialogStore.getState().open).toEqual([]);
  },
);

test('the ends of several orders are told together', async () => {
  const close = { ...orderIntent((signedAt += 1000)), surface: 'close:ETH' };
  await writeOrderIntent(orderIntent((signedAt += 1000)));
  await writeOrderIntent({ ...close, params: orderParams({ symbol: 'ETH', reduceOnly: true }) });
  venueSays(FILLED);
  await restore();
  expect(useToast.getState().message?.split('\n').sort()).toEqual([
    'BTCUSDC: Your earlier order was filled.',
    'ETHUSDC: Your earlier order was filled.',
  ]);
});

test('stops that a filled order may lack are on the device until their user has read it', async () => {
  await writeOrderIntent(orderIntent(Date.now(), stops));
  venueSays(FILLED);
  await restore();
  const left = async () => (await readMissingStops(ANN)).map(({ kind }) => kind);
  await expect.poll(left).toEqual(['sl']);
  answerDialog(dialogStore.getState().open[0]!.id, 'ok');
  await expect.poll(left).toEqual([]);
});

test('of an order that filled long ago only stops that are really missing are told', async () => {
  const watchStopsLeftOpen = vi.fn();
  setExecutionFeatures({ watchStopsLeftOpen });
  venueSays(FILLED);
  await restore();
  expect(dialogStore.getState().open).toEqual([]);
  expect(await readMissingStops(ANN)).toMatchObject([{ kind: 'sl', triggerPx: '80' }]);
  expect(watchStopsLeftOpen).toHaveBeenCalledWith(ANN);
});

test('what the venue does not know is never sent again, and stays open', async () => {
  venueSays({ status: 'unknownOid' });
  await restore();
  expect(post).not.toHaveBeenCalled();
  expect(listPendingIntents()).toHaveLength(1);
});

test('nothing is shown or booked once its user has gone', async () => {
  venueSays(KNOWN);
  const isWanted = vi.fn().mockReturnValueOnce(true).mockReturnValue(false);
  await restore(isWanted);
  expect(api.POST).not.toHaveBeenCalled();
  expect(dialogStore.getState().open).toEqual([]);
});
