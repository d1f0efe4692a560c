import { beforeEach, expect, test, vi } from 'vitest';
import { keyValueStore } from '@/platform/keyValueStore';
import {
  DEFAULT_ORDER_UNIT_PREFS,
  hydrateOrderUnitPrefs,
  sizingUnitFor,
  useOrderUnitPrefs,
} from './orderUnitPrefs';

const get = vi.spyOn(keyValueStore, 'get');
const set = vi.spyOn(keyValueStore, 'set').mockResolvedValue();
beforeEach(() => {
  set.mockClear();
  useOrderUnitPrefs.setState(DEFAULT_ORDER_UNIT_PREFS);
});

test.each([
  ['{"unit":"coin","sizeMode":"weekly"}', 'coin'],
  ['{"unit":"usdc","sizeMode":"initialMargin"}', 'margin'],
  ['{"unit":"coin","sizeMode":"initialMargin"}', 'coin'],
  ['{"unit":7,"sizeMode":"initialMargin"}', 'margin'],
  ['{', 'usdc'],
  [null, 'usdc'],
])('the stored %s means amounts in %s', async (text, unit) => {
  get.mockResolvedValue(text);
  await hydrateOrderUnitPrefs();
  const prefs = useOrderUnitPrefs.getState();
  expect(sizingUnitFor(prefs.unit, prefs.sizeMode)).toBe(unit);
});

test('a choice is stored once, and holds though it cannot be', async () => {
  const { setUnitPref } = useOrderUnitPrefs.getState();
  set.mockRejectedValueOnce(new Error('full'));
  setUnitPref('coin', 'orderSize');
  setUnitPref('coin', 'orderSize');
  expect(set.mock.calls).toEqual([
    ['vorlo.orderUnit.v1', '{"unit":"coin","sizeMode":"orderSize"}'],
  ]);
  expect(useOrderUnitPrefs.getState().unit).toBe('coin');
});
