import { expect, test, vi } from 'vitest';
import { withWalletPage } from './walletPage';

test.each([
  ['loaded again', false, 1],
  ['left alone', true, 0],
])('a page is %s after a failed signature when it answers: %s', async (_, answers, reloads) => {
  const page = { ping: vi.fn(async () => answers), reload: vi.fn() };
  const request = vi.fn().mockResolvedValueOnce('0x1').mockRejectedValueOnce(new Error('failed'));
  const wallet = withWalletPage({ address: '0xabc', getProvider: async () => ({ request }) }, page);
  const provider = await wallet.getProvider();
  expect(await provider.request({ method: 'eth_accounts' })).toBe('0x1');
  expect(page.ping).not.toHaveBeenCalled();
  await expect(provider.request({ method: 'eth_accounts' })).rejects.toThrow('failed');
  await expect.poll(() => page.ping).toHaveBeenCalledOnce();
  await Promise.resolve();
  expect(page.reload).toHaveBeenCalledTimes(reloads);
});
