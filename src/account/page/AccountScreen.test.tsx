import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext, type AuthContextValue } from '@/auth/authContext';
import { setPasskeySurface, type PasskeySurface } from '@/auth/identity/passkeySurface';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { answerReads } from '@/core/testing/answerReads';
import { i18n } from '@/i18n/translator';
import { keyValueStore } from '@/platform/keyValueStore';
import { useToast } from '@/ui/notices/toast';
import { stage } from '@/ui/testStage';
import { AccountScreen } from './AccountScreen';

vi.mock('@/ui/frame/useGoBack', () => ({ useGoBack: () => () => {} }));

const user = {
  status: 'authenticated',
  mode: 'privy',
  email: 'ann@example.org',
  walletAddress: `0x${'ab'.repeat(20)}`,
} as AuthContextValue;

const BACKEND: Partial<Record<string, unknown>> = {
  '/v1/me': { user: {}, profile: { handle: 'satoshi' } },
  '/v1/hyperliquid/builder-fee': { feeSchedule: { feeTenthsBps: 60 } },
  '/v1/claim/{wallet}': { xHandle: 'ann' },
};
let get: ReturnType<typeof answerReads>;

const open = () =>
  stage(
    <AuthContext value={user}>
      <AppQueryProvider>
        <AccountScreen />
      </AppQueryProvider>
    </AuthContext>,
  );
const button = (name: string | RegExp) => page.getByRole('button', { name });

beforeEach(() => void (get = answerReads(BACKEND)));
afterEach(async () => {
  queryClient.clear();
  setPasskeySurface(null);
  vi.restoreAllMocks();
  i18n.removeResourceBundle('vi', 'common');
  await keyValueStore.remove('vorlo.locale');
});

test('profile, fee and linked account are read once, whatever is opened on the page', async () => {
  await open();
  await expect.element(page.getByLabelText('Linked X')).toBeVisible();
  await expect.element(button('Fees, 0.06%')).toBeVisible();
  await button('@satoshi, Edit handle').click();
  await expect.element(page.getByRole('textbox', { name: 'Handle' })).toHaveValue('satoshi');
  await button('Close sheet').click({ position: { x: 9, y: 9 } });
  await expect.poll(() => page.getByRole('dialog').query()).toBeNull();
  await button('Delete account').click();
  await expect.element(page.getByRole('dialog', { name: 'Delete Account' })).toBeVisible();
  const paths = get.mock.calls.map(([path]) => path);
  expect(paths.toSorted()).toEqual(Object.keys(BACKEND).toSorted());
});

test('whoever has a passkey finds the way to remove it on a phone without passkeys', async () => {
  setPasskeySurface({ supported: false, hasPasskey: true } as PasskeySurface);
  await open();
  await expect.element(button('Two-factor: passkey, Added')).toBeVisible();
});

test('a new handle that is refused after its sheet was closed is not passed over in silence', async () => {
  let refuse = (_: object) => {};
  vi.spyOn(api, 'POST').mockImplementation((async (path: string) =>
    path.endsWith('check')
      ? { data: { available: true }, response: new Response() }
      : new Promise((resolve) => (refuse = resolve))) as never);
  await open();
  await button('@satoshi, Edit handle').click();
  await page.getByRole('textbox', { name: 'Handle' }).fill('nakamoto');
  await button('Save').click();
  await button('Close sheet').click({ position: { x: 9, y: 9 } });
  await expect.poll(() => page.getByRole('dialog').query()).toBeNull();
  const error = { error: { code: 'CONFLICT', message: 'That handle was just taken.' } };
  refuse({ error, response: new Response(null, { status: 409 }) });
  await expect.poll(() => useToast.getState().message).toBe('That handle was just taken.');
});

test('a chosen language holds only once it is stored', async () => {
  i18n.addResourceBundle('vi', 'common', { language: 'Ngôn ngữ', signOut: 'Đăng xuất' });
  await open();
  const choose = async (row: string) => {
    await button(row).click();
    await page.getByRole('radio', { name: 'Tiếng Việt' }).click();
    await expect.poll(() => page.getByRole('dialog').query()).toBeNull();
  };
  const store = vi.spyOn(keyValueStore, 'set').mockRejectedValue(new Error('full'));
  await choose('Language, English');
  await expect.poll(() => useToast.getState().message).toBe('Something went wrong.');
  await expect.element(button('Sign out')).toBeVisible();

  store.mockRestore();
  await button('Language, English').click();
  await page.getByRole('radio', { name: 'Tiếng Việt' }).click();
  await expect.element(button('Đăng xuất')).toBeVisible();
  await expect.element(button('Ngôn ngữ, Tiếng Việt')).toBeVisible();
});
