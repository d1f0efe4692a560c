import { afterEach, expect, test, vi } from 'vitest';
import { fetchWithdrawals } from './fetchWithdrawals';

afterEach(() => vi.unstubAllGlobals());

test.each([[{}], [{ withdrawals: {} }], [{ withdrawals: null }], [null]])(
  'withdrawals answered as %j are a failed read',
  async (body) => {
    vi.stubGlobal('fetch', async () => Response.json(body));
    await expect(fetchWithdrawals()).rejects.toThrow();
  },
);

test('a row that cannot be read hides no withdrawal', async () => {
  const row = { withdrawalId: 'w-1', destAddress: '0x1' };
  const withdrawals = [null, { ...row, destAddress: null }, row];
  vi.stubGlobal('fetch', async () => Response.json({ withdrawals }));
  expect(await fetchWithdrawals()).toEqual([row]);
});
