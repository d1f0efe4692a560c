import { NavigationContext } from 'expo-router/react-navigation';
import { act } from 'react';
import { expect, test } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { advanceIntentSession } from '@/core/intentSession';
import { createListeners } from '@/lib/listeners';
import { useToast } from '@/ui/notices/toast';
import { noteSheetInFront } from '@/ui/openSheets';
import { useTerminalToast } from './useTerminalToast';

const blur = createListeners();
const navigation = {
  isFocused: () => true,
  addListener: (event: string, listener: () => void) =>
    event === 'blur' ? blur.subscribe(listener) : () => {},
};

test('what happens to an order is read on the terminal, or wherever its user has gone', async () => {
  const terminal = await renderHook(useTerminalToast, {
    wrapper: ({ children }) => (
      <NavigationContext value={navigation as never}>{children}</NavigationContext>
    ),
  });
  const toast = terminal.result.current;
  const elsewhere = () => useToast.getState().message;
  toast.say('ok', 'filled');
  expect(toast.store.getState().message).toMatchObject({ text: 'filled' });
  expect(elsewhere()).toBeNull();

  const closeSheet = noteSheetInFront();
  toast.say('err', 'refused beneath a sheet', 'BTCUSDC · Close');
  expect(elsewhere()).toBe('refused beneath a sheet');
  closeSheet();
  toast.say('ok', 'closed after all', 'BTCUSDC · Close');
  expect(elsewhere()).toBe('closed after all');
  useToast.getState().hide();
  toast.say('ok', 'reduced', 'BTCUSDC · Close');
  expect(elsewhere()).toBeNull();
  expect(toast.store.getState().message).toMatchObject({
    text: 'reduced',
    about: 'BTCUSDC · Close',
  });

  act(blur.tell);
  toast.say('err', 'refused under a page', 'BTCUSDC · Close');
  toast.say('err', 'refused under a page', 'SOLUSDC · Close');
  expect(useToast.getState()).toMatchObject({
    message: 'refused under a page',
    title: 'BTCUSDC · Close\nSOLUSDC · Close',
  });
  await terminal.unmount();
  toast.say('err', 'refused after it');
  expect(elsewhere()).toBe('refused after it');

  advanceIntentSession();
  toast.say('err', "somebody else's");
  expect(elsewhere()).toBe('refused after it');
});
