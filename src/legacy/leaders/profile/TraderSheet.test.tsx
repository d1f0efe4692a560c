import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { answerReads } from '@/core/testing/answerReads';
import { backKey } from '@/platform/backKey';
import { press, stage, takePictures } from '@/ui/testStage';
import { fetchTrader } from '@/venue/traders/traderReads';
import { LeaderTradeProvider } from '../../entry/LeaderTradeProvider';
import { useLeaderTrade } from '../../opening/useLeaderTrade';

vi.mock('@/venue/traders/traderReads', () => ({ fetchTrader: vi.fn() }));
// Without all the other older screens.
vi.mock('../../entry/olderFamily', async () => ({
  ...(await import('./TraderSheet')),
  ...(await import('../track/ReceiptsSheet')),
}));

const WALLET = `0x${'1f'.repeat(20)}`;
/** The last one to take the key has it. */
const backKeys: (() => void)[] = [];

function Page() {
  const { openTrader, openReceipts } = useLeaderTrade();
  return (
    <>
      <button onClick={() => openTrader(WALLET)}>Open trader</button>
      <button onClick={() => openReceipts(WALLET)}>Open receipts</button>
    </>
  );
}

beforeEach(async () => {
  queryClient.clear();
  vi.mocked(fetchTrader).mockReset().mockResolvedValue({ positions: [], fills: [] });
  vi.spyOn(backKey, 'take').mockImplementation((handler) => {
    backKeys.push(handler);
    return () => void backKeys.splice(backKeys.indexOf(handler), 1);
  });
  answerReads({
    '/v1/follows': { wallets: [] },
    '/v1/traders/{wallet}/snapshot': { handle: 'tidepool', claimed: true },
    '/v1/track/{wallet}/receipts': { fills: [] },
  });
  await stage(
    <AuthContext value={signedInUser}>
      <AppQueryProvider>
        <LeaderTradeProvider>
          <Page />
        </LeaderTradeProvider>
      </AppQueryProvider>
    </AuthContext>,
  );
});

const open = (name: string) => press(page.getByText(`Open ${name}`));
const reads = () => vi.mocked(api.GET).mock.calls.length + vi.mocked(fetchTrader).mock.calls.length;
const profile = page.getByRole('heading', { name: 'tidepool' });
const receipts = page.getByRole('heading', { name: 'Receipts' });

test('the back key closes one sheet at a time, and what is shut reads nothing', async () => {
  await open('trader');
  await expect.element(page.getByText('No active positions')).toBeVisible();
  await open('receipts');
  await expect.element(page.getByText('No fills in this window.')).toBeVisible();

  act(() => backKeys.at(-1)!());
  await expect.element(receipts).not.toBeInTheDocument();
  await expect.element(profile).toBeVisible();
  act(() => backKeys.at(-1)!());
  await expect.element(profile).not.toBeInTheDocument();
  expect(backKeys).toHaveLength(0);

  await act(() => Promise.resolve()); // reads are let go of after the last picture
  const before = reads();
  await queryClient.invalidateQueries();
  expect(reads()).toBe(before);
});

test('without the venue the rest of a profile stands, and nothing is said of its trades', async () => {
  vi.mocked(fetchTrader).mockRejectedValue(new Error('offline'));
  await open('trader');
  await expect.element(page.getByRole('button', { name: 'Try again' })).toBeVisible();
  await expect.element(profile).toBeVisible();
  expect(page.getByText('No active positions').query()).toBeNull();
  await takePictures('profile-half');
});

test('without the backend the trades stand under the wallet', async () => {
  answerReads({ '/v1/follows': { wallets: [] } });
  await open('trader');
  await expect.element(page.getByRole('heading', { name: '0x1f1f…1f1f' })).toBeVisible();
});

test('a profile of which nothing could be read says so', async () => {
  answerReads({});
  vi.mocked(fetchTrader).mockRejectedValue(new Error('offline'));
  await open('trader');
  await expect.element(page.getByText("Data didn't load — try again.")).toBeVisible();
  await takePictures('profile-failed');
});
