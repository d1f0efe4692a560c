import { View } from 'react-native';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { answerReads } from '@/core/testing/answerReads';
import { press, stage, takePictures } from '@/ui/testStage';
import { LeaderAvatar } from '../avatar/LeaderAvatar';
import { FollowButton } from './FollowButton';

test('whom the backend has as followed is shown so, and a tap ends it', async () => {
  answerReads({ '/v1/follows': { wallets: ['0xa'] } });
  const unfollow = vi.spyOn(api, 'DELETE').mockImplementation((async () => {
    answerReads({ '/v1/follows': { wallets: [] } });
    return { data: {} };
  }) as never);
  await stage(
    <AuthContext value={signedInUser}>
      <AppQueryProvider>
        <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 12, padding: 24 }}>
          {['north_ridge', 'quiet_tide', '', '0x12…89ef'].map((handle) => (
            <LeaderAvatar key={handle} handle={handle} size={48} />
          ))}
          <FollowButton wallet="0xa" />
          <FollowButton wallet="0xb" />
        </View>
      </AppQueryProvider>
    </AuthContext>,
  );
  const followed = page.getByRole('switch', { name: 'Following' });
  await expect.element(followed).toBeChecked();
  await expect.element(page.getByRole('switch', { name: 'Follow', exact: true })).not.toBeChecked();
  await takePictures('follow');
  await press(followed);
  await expect.element(followed).not.toBeInTheDocument();
  expect(unfollow).toHaveBeenCalledOnce();
});
