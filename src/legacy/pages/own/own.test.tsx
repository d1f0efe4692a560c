import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { answerReads } from '@/core/testing/answerReads';
import { press, takePictures } from '@/ui/testStage';
import { TradersScreen } from '../../leaders/ranking/TradersScreen';
import { leaderStage } from '../../leaders/testing/leaderStage';
import { PositionsScreen } from '../positions/PositionsScreen';
import { CopiesScreen } from './CopiesScreen';
import { EarningsScreen } from './EarningsScreen';
import { PointsScreen } from './PointsScreen';

vi.mock('@/ui/frame/useGoBack', () => ({ useGoBack: () => () => {} }));
vi.mock('../../opening/useTicket', () => ({ useTicket: () => ({ openManage: () => {} }) }));

beforeEach(() => queryClient.clear());

test.each([
  ['copies', CopiesScreen, /not copying anyone/],
  ['earnings', EarningsScreen, /Per-contributor earnings/],
  ['points', PointsScreen, /activity will appear/],
  ['positions', PositionsScreen, /No open positions/],
  ['traders', TradersScreen, /No traders yet/],
])('%s that could not be read are not none', async (name, Screen, nothing) => {
  answerReads({});
  await leaderStage(<Screen />);
  await takePictures(`${name}-loading`);
  const retry = page.getByRole('button', { name: 'Try again' });
  await expect.element(retry).toBeVisible();
  expect(page.getByText(/^[$0]/).query()).toBeNull();
  expect(page.getByText(nothing).query()).toBeNull();
  await takePictures(`${name}-failed`);

  // Tried again, the failure stays until there is something to show.
  let endSilence!: () => void;
  const silence = new Promise<void>((resolve) => {
    endSilence = resolve;
  });
  answerReads({ '/v1/me/copies': { relationships: [] }, '/v1/positions': [] }, { entries: [] });
  const answer = vi.mocked(api.GET).getMockImplementation()!;
  vi.mocked(api.GET).mockImplementation((async (...asked) => {
    await silence;
    return answer(...asked);
  }) as typeof answer);
  await press(retry);
  await expect.element(retry).toBeDisabled();
  endSilence();
  await expect.element(page.getByText(nothing)).toBeVisible();
  await takePictures(`${name}-empty`);
});

test('a copy that runs cannot be stopped by what reaches no backend', async () => {
  const copy = {
    leaderAddress: `0x${'1f'.repeat(20)}`,
    status: 'active',
    drawdownPausePct: 0.2,
    createdAt: '2026-01-01T00:00:00Z',
  };
  answerReads({ '/v1/me/copies': { relationships: [copy] } });
  await leaderStage(<CopiesScreen />);
  await expect.element(page.getByText('1 copy', { exact: true })).toBeVisible();
  for (const name of ['Adjust', 'Pause', 'Stop']) {
    await expect.element(page.getByRole('button', { name })).toBeDisabled();
  }
  await takePictures('copies-live');
});
