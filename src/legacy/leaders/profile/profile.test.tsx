import { beforeEach, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { queryClient } from '@/core/cache/queryClient';
import { answerReads } from '@/core/testing/answerReads';
import { ScreenScroll } from '@/ui/frame/ScreenScroll';
import { press, takePictures } from '@/ui/testStage';
import { LEADER_WALLETS } from '../builtIn/leaderWallets';
import { leaderStage, opened } from '../testing/leaderStage';
import { publicVm } from './publicVm';
import { publicVmFixture } from './publicVmFixture';
import { TraderProfile } from './TraderProfile';

beforeEach(() => {
  queryClient.clear();
  answerReads({ '/v1/markets': [], '/v1/follows': { wallets: [] } });
});

test('a profile with all its figures', async () => {
  const vm = publicVmFixture(LEADER_WALLETS.long_road_to_harbour)!;
  await leaderStage(
    <ScreenScroll>
      <TraderProfile
        variant="public"
        vm={vm}
        onCopy={() => {}}
        copyState="active"
        onOpenReceipts={opened.openReceipts}
      />
    </ScreenScroll>,
  );
  await press(page.getByRole('button', { name: '90d return — view receipts' }));
  expect(opened.openReceipts).toHaveBeenCalledWith(90);
  await takePictures('profile-full');
});

test('a profile of which little is known', async () => {
  const wallet = `0x${'1f'.repeat(20)}`;
  await leaderStage(
    <ScreenScroll>
      <TraderProfile variant="public" vm={publicVm(wallet, {}, { positions: [], fills: [] })} />
    </ScreenScroll>,
  );
  await expect.element(page.getByRole('button', { name: 'Copy' })).toBeDisabled();
  await takePictures('profile-bare');
});
