import type { OrderLeg } from '@contract/venue';
import { expect, test, vi } from 'vitest';
import { openExitDesk } from './exitDesk';

test('the venue cancels the rest of an order, and its stops with it: its user hears of both', async () => {
  const desk = await openExitDesk();
  const { trader, setAccount, openOrders } = await desk.signIn();
  const { watchUnfilledStops } = await import('@/positions/sheets/stops/watchUnfilledStops');
  setAccount({ perp: { '': '1000' } });
  desk.setMarket('BTC', { mid: '97000', depth: 0.001 });

  const entry = { a: 0, b: true, p: '97100', s: '0.05', r: false, t: { limit: { tif: 'Gtc' } } };
  const stop = (tpsl: 'tp' | 'sl', triggerPx: string) => {
    const t = { trigger: { isMarket: true, triggerPx, tpsl } };
    return { ...entry, b: false, p: triggerPx, r: true, t };
  };
  const legs = [entry, stop('tp', '120000'), stop('sl', '90000')] as OrderLeg[];
  await trader.order(legs, 'normalTpsl');
  const [oid = 0] = openOrders();
  setAccount({ perp: { '': '20' } });
  desk.setMarket('BTC', { mid: '96900' });
  expect(openOrders()).toEqual([]);

  const watch = vi.fn(async () => {});
  const wait = async () => {};
  const readHistory = desk.app.fetchHistoricalOrders;
  watchUnfilledStops(trader.address, { wait, readHistory, watch }).lookAt([oid]);
  const lost = { symbol: 'BTC', side: 'long' };
  await expect
    .poll(() => watch.mock.calls.flat())
    .toEqual([
      expect.objectContaining({ ...lost, kind: 'sl', triggerPx: '90000' }),
      expect.objectContaining({ ...lost, kind: 'tp', triggerPx: '120000' }),
    ]);
});
