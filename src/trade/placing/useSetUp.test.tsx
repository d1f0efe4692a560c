import { expect, test, vi } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { useSetUp } from './useSetUp';

let approve = () => {};
const approval = new Promise<void>((resolve) => (approve = resolve));

vi.mock('@/auth/authContext', () => ({ useAuth: () => ({ mode: 'privy', walletLinked: true }) }));
vi.mock('@/execution/permission/builderFee', () => ({ useBuilderFee: () => ({}) }));
vi.mock('@/execution/permission/useProvisionAgent', () => ({
  useProvisionAgent: () => ({ status: 'none', ensure: () => approval }),
}));

test('of two orders that wait for the same approval, only the later one goes on', async () => {
  const ticket = await renderHook(useSetUp);
  const sheetElsewhere = await renderHook(useSetUp);
  const orders = [ticket.result.current!(), sheetElsewhere.result.current!()];
  approve();
  expect((await Promise.allSettled(orders)).map(({ status }) => status)).toEqual([
    'rejected',
    'fulfilled',
  ]);
});
