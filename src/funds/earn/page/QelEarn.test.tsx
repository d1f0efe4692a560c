import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { answerReads } from '@/core/testing/answerReads';
import { getActiveMarginDex, setActiveMarginDex } from '@/execution/margin/activeMarginDex';
import { stage, until } from '@/ui/testStage';
import { QUIET_ACCOUNT } from '@/venue/testing/accountAnswers';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { QelEarn } from './QelEarn';

const venue = fakeBrowserVenue();

test('what lies idle on a stock market may come home to be lent', async () => {
  answerReads({ '/v1/hyperliquid/builder-fee': { earnEnabled: true } });
  venue.answerWith(({ type }) => QUIET_ACCOUNT[String(type)] ?? {});
  setActiveMarginDex('xyz');
  const screen = await stage(
    <AuthContext value={signedInUser}>
      <AppQueryProvider>
        <QelEarn />
      </AppQueryProvider>
    </AuthContext>,
  );
  await until(() => expect(page.getByText('USDC').first().query()).not.toBeNull());
  expect(getActiveMarginDex()).toBeNull();
  await screen.unmount();
  expect(getActiveMarginDex()).toBe('xyz');
  vi.restoreAllMocks();
});
