import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { withExclusiveIntentSurface } from '@/execution/intents/intentSurface';
import { restartApp } from '@/platform/restartApp';
import { stage, takePictures } from '@/ui/testStage';
import { WHATS_NEW_RELEASES } from './releases';
import { useWhatsNewSeen } from './whatsNewSeen';
import { WhatsNewSheet } from './WhatsNewSheet';

const service = vi.hoisted(() => ({ isPending: true }));
vi.mock('expo-router', () => ({ usePathname: () => '/qhome' }));
vi.mock('@/platform/restartApp', () => ({ restartApp: vi.fn(async () => {}) }));
vi.mock('@/platform/updates', () => ({
  updateService: {
    isEnabled: true,
    state: () => ({ ...service, updateId: 'next' }),
    onChange: () => () => {},
  },
}));

beforeEach(() => {
  const flags = { whatsNewRelease: WHATS_NEW_RELEASES.at(-1)!.id, spotEnabled: true };
  vi.spyOn(api, 'GET').mockResolvedValue({ data: flags, response: new Response() } as never);
  useWhatsNewSeen.setState({ hydrated: true, freshInstall: false, lastSeenId: null });
});
afterEach(() => {
  queryClient.clear();
  vi.restoreAllMocks();
});

const show = () =>
  stage(
    <AppQueryProvider>
      <WhatsNewSheet />
    </AppQueryProvider>,
  );
const button = (name: string) => page.getByRole('button', { name });

test('an update that waits is offered, but not while an order is on its way', async () => {
  service.isPending = true;
  await show();
  await expect.element(page.getByText('Update ready')).toBeVisible();
  await takePictures('update');
  let end = () => {};
  const order = withExclusiveIntentSurface({ wallet: '0x1' }, 'ticket', 'order', () => {
    return new Promise<void>((resolve) => (end = resolve));
  });
  await button('Restart now').click();
  await expect.element(page.getByText('Finish the action in progress first')).toBeVisible();
  expect(restartApp).not.toHaveBeenCalled();
  expect(useWhatsNewSeen.getState().lastSeenId).toBeNull();

  end();
  await order;
  await button('Restart now').click();
  await expect.poll(() => vi.mocked(restartApp).mock.calls.length).toBe(1);
  expect(useWhatsNewSeen.getState().lastSeenId).toBe(WHATS_NEW_RELEASES.at(-1)!.id);
});

test('the notes of all releases that were missed come once', async () => {
  service.isPending = false;
  await show();
  await expect.element(page.getByText("What's New")).toBeVisible();
  await expect.element(page.getByText('Build 53')).toBeInTheDocument();
  await takePictures('notes');
  await button('Got it').click();
  await expect.element(page.getByText("What's New")).not.toBeInTheDocument();
  expect(useWhatsNewSeen.getState().lastSeenId).toBe(WHATS_NEW_RELEASES.at(-1)!.id);
});
