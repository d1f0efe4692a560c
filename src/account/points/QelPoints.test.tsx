import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { usePointsEnabled } from '@/portfolio/points/usePoints';
import { QText } from '@/ui/QText';
import { stage } from '@/ui/testStage';
import { QelPoints } from './QelPoints';

vi.mock('@/ui/frame/useGoBack', () => ({ useGoBack: () => () => {} }));

const user = { status: 'authenticated', mode: 'privy' } as AuthContextValue;
const OFF = { error: { error: { code: 'FEATURE_DISABLED', message: 'Off.', retryable: false } } };
const get = vi.spyOn(api, 'GET');

const Entry = () => <QText>{usePointsEnabled(true) ? 'Points are on' : 'Points are off'}</QText>;

beforeEach(() => void get.mockReset());
afterEach(() => queryClient.clear());

test.each([
  ['/v1/points/history', '1,280', 'Points are on'],
  ['/v1/points/me', '0', 'Points are off'],
])('with %s switched off, the total reads %s: %s', async (off, total, entry) => {
  get.mockImplementation((async (path: string) =>
    path === off ? OFF : { data: { total: '1280', entries: [] } }) as never);
  await stage(
    <AuthContext value={user}>
      <AppQueryProvider>
        <QelPoints />
        <Entry />
      </AppQueryProvider>
    </AuthContext>,
  );
  await expect.element(page.getByText(total, { exact: true })).toBeVisible();
  await expect.element(page.getByText('No records')).toBeVisible();
  await expect.element(page.getByText(entry)).toBeVisible();
  // An answer, and nothing to try again.
  expect(get).toHaveBeenCalledTimes(2);
});
