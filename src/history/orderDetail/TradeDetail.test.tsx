import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { stage, until } from '@/ui/testStage';
import { QUIET_ACCOUNT } from '@/venue/testing/accountAnswers';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { TradeDetail } from './TradeDetail';

const link = vi.hoisted(() => ({ oid: '' }));
vi.mock('@/ui/frame/useGoBack', () => ({ useGoBack: () => () => {} }));
vi.mock('expo-router', () => ({ useLocalSearchParams: () => link }));
vi.mock('expo-router/react-navigation', async (original) => ({
  ...(await original<object>()),
  useIsFocused: () => true,
}));

const venue = fakeBrowserVenue();
beforeEach(() => venue.answerWith(({ type }) => QUIET_ACCOUNT[String(type)] ?? []));

const detail = (user: AuthContextValue) => (
  <AuthContext value={user}>
    <AppQueryProvider>
      <TradeDetail />
    </AppQueryProvider>
  </AuthContext>
);
const notFound = () => page.getByText('Order not found.').query();

test('a link that names no order is answered at once, and the venue is not asked', async () => {
  link.oid = '';
  await stage(detail(signedInUser));
  await until(() => expect(notFound()).not.toBeNull());
  await venue.pass(1000);
  expect(venue.readCount()).toBe(0);
});

test('nobody says that there is no such order before it is known whose it would be', async () => {
  link.oid = '7';
  const { rerender } = await stage(detail({ ...signedInUser, walletAddress: undefined }));
  await venue.pass(1000);
  expect(notFound()).toBeNull();
  await rerender(detail(signedInUser));
  await venue.pass(1000);
  await until(() => expect(notFound()).not.toBeNull());
});
