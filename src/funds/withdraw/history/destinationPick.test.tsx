import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { advanceIntentSession } from '@/core/intentSession';
import { setRecentPick, useDestinationPick } from './destinationPick';

vi.mock('expo-router/react-navigation', () => ({ useIsFocused: () => true }));

test('an address that one user has picked is not filled in for the next', async () => {
  const take = vi.fn();
  function WithdrawPage() {
    useDestinationPick(take);
    return null;
  }
  const pick = { address: '0xfriend', network: 'arbitrum' } as const;
  setRecentPick(pick);
  const { unmount } = await render(<WithdrawPage />);
  expect(take.mock.calls).toEqual([[pick]]);
  await unmount();
  setRecentPick(pick);
  advanceIntentSession();
  await render(<WithdrawPage />);
  expect(take).toHaveBeenCalledTimes(1);
});
