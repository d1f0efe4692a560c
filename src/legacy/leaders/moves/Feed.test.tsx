import { beforeEach, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { queryClient } from '@/core/cache/queryClient';
import { answerReads } from '@/core/testing/answerReads';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { press, takePictures } from '@/ui/testStage';
import { LEADER_EVENT_FIXTURES } from '../builtIn/leaderEvents';
import { leaderStage, opened } from '../testing/leaderStage';
import { Feed } from './Feed';

beforeEach(() => {
  queryClient.clear();
  answerReads({ '/v1/markets': [], '/v1/follows': { wallets: [] } });
});

test('a move tells who made it, and how late a follower would be', async () => {
  await leaderStage(
    <SafeScreenView>
      <Feed events={LEADER_EVENT_FIXTURES} loading />
    </SafeScreenView>,
  );
  const sol = page.getByRole('button', { name: 'quiet_tide SOL trade detail' });
  await expect.element(sol).toHaveTextContent('now $152.68 · 0.5% better than their entry');
  await takePictures('feed');
  await press(sol);
  expect(opened.openTrade).toHaveBeenCalledWith(expect.objectContaining({ id: 'move-2' }));
  // Nothing copies in a live build.
  expect(page.getByRole('button', { name: 'Copy' }).query()).toBeNull();
});

test('a feed of strangers alone is a quiet one', async () => {
  const strangers = LEADER_EVENT_FIXTURES.slice(-1);
  const { rerender } = await leaderStage(<Feed events={strangers} loading />);
  await expect.element(page.getByLabelText('Loading feed')).toBeVisible();
  await rerender(<Feed events={strangers} loading={false} />);
  await expect.element(page.getByText('Markets are quiet. Find a trader →')).toBeVisible();
});
