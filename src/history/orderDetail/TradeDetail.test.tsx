import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { stage, until } from '@/ui/testStage';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { TradeDetail } from './TradeDetail';

vi.mock('@/ui/frame/useGoBack', () => ({ useGoBack: () => () => {} }));
vi.mock('expo-router', () => ({ useLocalSearchParams: () => ({}) }));
vi.mock('expo-router/react-navigation', async (original) => ({
  ...(await original<object>()),
  useIsFocused: () => true,
}));

const venue = fakeBrowserVenue();

test('a link that names no order is answered at once, and the venue is not asked', async () => {
  await stage(
    <AuthContext value={signedInUser}>
      <AppQueryProvider>
        <TradeDetail />
      </AppQueryProvider>
    </AuthContext>,
  );
  await until(() => expect(page.getByText('Order not found.').query()).not.toBeNull());
  await venue.pass(1000);
  expect(venue.readCount()).toBe(0);
});
