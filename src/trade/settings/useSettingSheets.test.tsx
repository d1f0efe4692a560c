import { beforeEach, expect, test, vi } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { advanceIntentSession } from '@/core/intentSession';
import { noteSheetInFront } from '@/ui/openSheets';
import { readSettingsNow } from './admission';
import type { MarketSettings } from './useMarketSettings';
import { useSettingSheets } from './useSettingSheets';

vi.mock('./admission', { spy: true });

const say = vi.fn();
const settings = { gate: {}, shown: { type: 'cross', value: 20 }, isKnown: true } as MarketSettings;
const position = { symbol: 'SOL', current: 5, isCross: null };

beforeEach(() => {
  say.mockReset();
  vi.mocked(readSettingsNow).mockReset().mockResolvedValue({ type: 'isolated', value: 7 });
});

async function tapLeverage() {
  const { result, act } = await renderHook(() => useSettingSheets(settings, say));
  await act(() => result.current.openLeverageFor(position));
  return result.current.leverageFor;
}

test('the leverage of an isolated position is never taken for that of a cross one', async () => {
  expect(await tapLeverage()).toEqual({ symbol: 'SOL', current: 7, isCross: false });
  expect(readSettingsNow).toHaveBeenCalledExactlyOnceWith(settings.gate, { symbol: 'SOL' });
});

test('while the venue does not tell the margin mode, no sheet opens', async () => {
  vi.mocked(readSettingsNow).mockRejectedValue(new Error('One moment…'));
  expect(await tapLeverage()).toBeNull();
  expect(say).toHaveBeenCalledExactlyOnceWith('err', 'One moment…');
});

test('nor does one for whoever has signed in meanwhile', async () => {
  vi.mocked(readSettingsNow).mockImplementation(async () => {
    advanceIntentSession();
    return { type: 'isolated', value: 7 };
  });
  expect(await tapLeverage()).toBeNull();
});

test('nor over another sheet that was opened while the venue was asked', async () => {
  let closeOther = () => {};
  vi.mocked(readSettingsNow).mockImplementation(async () => {
    closeOther = noteSheetInFront();
    return { type: 'isolated', value: 7 };
  });
  expect(await tapLeverage()).toBeNull();
  closeOther();
  const view = () => ({ symbol: 'BTC' });
  const unknown = { ...settings, gate: { view }, isKnown: false } as unknown as MarketSettings;
  const { result, act } = await renderHook(() => useSettingSheets(unknown, say));
  await act(async () => result.current.openLeverage());
  expect(result.current.leverageFor).toBeNull();
  closeOther();
});
