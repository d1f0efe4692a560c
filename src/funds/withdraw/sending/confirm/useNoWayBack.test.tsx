import { expect, test, vi } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { backKey } from '@/platform/backKey';
import { useNoWayBack } from './useNoWayBack';

const screen = vi.hoisted(() => ({ isInFront: true }));
vi.mock('expo-router', () => {
  const navigation = { setOptions() {} };
  return { useNavigation: () => navigation };
});
vi.mock('expo-router/react-navigation', () => ({ useIsFocused: () => screen.isInFront }));

test('the back key is dead while money leaves, but not on a page that lies above', async () => {
  let taken = 0;
  vi.spyOn(backKey, 'take').mockImplementation(() => {
    taken += 1;
    return () => void (taken -= 1);
  });
  const { rerender } = await renderHook((isOn?: boolean) => useNoWayBack(isOn ?? false));
  expect(taken).toBe(0);
  await rerender(true);
  expect(taken).toBe(1);
  screen.isInFront = false;
  await rerender(true);
  expect(taken).toBe(0);
});
