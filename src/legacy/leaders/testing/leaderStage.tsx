import type { ReactElement } from 'react';
import { vi } from 'vitest';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { stage } from '@/ui/testStage';
import { LeaderTradeContext } from '../../opening/useLeaderTrade';

/** What the screens about leaders have asked to open. */
export const opened = {
  openTrade: vi.fn(),
  openCopy: vi.fn(),
  openTrader: vi.fn(),
  openReceipts: vi.fn(),
  openCopySetup: vi.fn(),
};

/** Draws what belongs below the provider of the leaders' sheets, for somebody who is signed in. */
export async function leaderStage(element: ReactElement) {
  const { rerender } = await stage(within(element));
  return { rerender: (next: ReactElement) => rerender(within(next)) };
}

const within = (element: ReactElement) => (
  <AuthContext value={signedInUser}>
    <AppQueryProvider>
      <LeaderTradeContext value={opened}>{element}</LeaderTradeContext>
    </AppQueryProvider>
  </AuthContext>
);
