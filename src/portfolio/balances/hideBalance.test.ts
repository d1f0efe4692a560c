import { afterEach, beforeEach, expect, test, vi } from 'vitest';

const KEY = 'vorlo.hideBalance.v1';

beforeEach(() => void vi.resetModules());
afterEach(() => void vi.restoreAllMocks());

/** As after a start of the app, on a device that holds this text. */
async function start(text: string | null) {
  const { keyValueStore } = await import('@/platform/keyValueStore');
  vi.spyOn(keyValueStore, 'get').mockResolvedValue(text);
  const save = vi.spyOn(keyValueStore, 'set').mockResolvedValue();
  const { hydrateHideBalance, useHideBalanceStore } = await import('./hideBalance');
  const { getState } = useHideBalanceStore;
  return { hydrate: hydrateHideBalance, choose: getState().setHidden, getState, save };
}

test.each([
  ['{"hidden":true}', true],
  ['{"hidden":"yes"}', false],
  ['[', false],
  [null, false],
])('with %s on the device, balances are hidden: %s', async (text, hidden) => {
  const { hydrate, getState } = await start(text);
  await hydrate();
  expect(getState().hidden).toBe(hidden);
});

test.each([true, false])(
  'the choice %s, made before the device was read, holds and is kept',
  async (hidden) => {
    const { hydrate, choose, getState, save } = await start(`{"hidden":${!hidden}}`);
    choose(hidden);
    await hydrate();
    expect(getState().hidden).toBe(hidden);
    expect(save).toHaveBeenLastCalledWith(KEY, `{"hidden":${hidden}}`);
  },
);

test('the same choice again writes nothing', async () => {
  const { choose, getState, save } = await start(null);
  choose((hidden) => !hidden);
  choose(true);
  expect(getState().hidden).toBe(true);
  expect(save).toHaveBeenCalledOnce();
});
