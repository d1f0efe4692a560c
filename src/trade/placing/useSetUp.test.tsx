import { beforeEach, expect, test, vi } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { publishWalletKind } from '@/auth/wallet/walletKind';
import { hasApprovedKey } from '@/execution/permission/agentApproval';
import { useSetUp } from './useSetUp';

const provision = vi.hoisted(() => ({ status: 'none', ensure: vi.fn() }));
const agent = vi.hoisted(() => ({ data: { address: '0xA' } }));
vi.mock('@/auth/authContext', () => ({ useAuth: () => ({ mode: 'privy', walletLinked: true }) }));
vi.mock('@/execution/permission/agentApproval', () => ({ hasApprovedKey: vi.fn() }));
vi.mock('@/execution/permission/builderFee', () => ({ useBuilderFee: () => ({}) }));
vi.mock('@/execution/permission/useAgent', () => ({ useAgent: () => agent }));
vi.mock('@/execution/permission/useProvisionAgent', () => ({ useProvisionAgent: () => provision }));

beforeEach(() => {
  publishWalletKind('external');
  vi.mocked(hasApprovedKey).mockResolvedValue(false);
});

test.each([
  ['no key is approved', 'none'],
  ['the approved key is that of another phone', 'approved'],
])('of two orders that wait for a wallet app only the later goes on: %s', async (_, status) => {
  provision.status = status;
  let approve = () => {};
  provision.ensure.mockReturnValue(new Promise<void>((resolve) => (approve = resolve)));
  const ticket = await renderHook(useSetUp);
  const sheetElsewhere = await renderHook(useSetUp);
  await expect.poll(() => sheetElsewhere.result.current).not.toBeNull();
  const orders = [ticket.result.current!(), sheetElsewhere.result.current!()];
  approve();
  expect((await Promise.allSettled(orders)).map((order) => order.status)).toEqual([
    'rejected',
    'fulfilled',
  ]);
});

test('nothing is missing any more once this device has a key of its own', async () => {
  provision.status = 'approved';
  const { result, rerender } = await renderHook(useSetUp);
  await expect.poll(() => result.current).not.toBeNull();
  vi.mocked(hasApprovedKey).mockResolvedValue(true);
  agent.data = { address: '0xB' };
  await rerender();
  await expect.poll(() => result.current).toBeNull();
});
