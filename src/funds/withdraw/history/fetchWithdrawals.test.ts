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

test('a row that is null hides no withdrawal', async () => {
  const row = { withdrawalId: 'w-1' };
  vi.stubGlobal('fetch', async () => Response.json({ withdrawals: [null, row] }));
  expect(await fetchWithdrawals()).toEqual([row]);
});
