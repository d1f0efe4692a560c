import { focusManager } from '@tanstack/react-query';
import { afterEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { answerReads } from '@/core/testing/answerReads';
import { readLendingState } from './readLendingState';
import { useEarnAccount } from './useEarnAccount';

vi.mock('./readLendingState');
afterEach(() => focusManager.setFocused(undefined));

const Lent = () => <p>{useEarnAccount('0xabc', 0).supplied ?? '—'} USDC</p>;

const lent = (supplyValue: number) => ({
  health: '',
  tokens: [{ token: 0, supplyBasis: supplyValue, supplyValue, borrowBasis: 0, borrowValue: 0 }],
});

test('where Earn is off, USDC that was lent elsewhere is found when the app is back in front', async () => {
  answerReads({ '/v1/hyperliquid/builder-fee': { earnEnabled: false } });
  vi.mocked(readLendingState).mockResolvedValue(lent(0));
  const screen = await render(
    <AppQueryProvider>
      <Lent />
    </AppQueryProvider>,
  );
  await expect.element(screen.getByText('0 USDC')).toBeVisible();
  vi.mocked(readLendingState).mockResolvedValue(lent(400));
  focusManager.setFocused(false);
  focusManager.setFocused(true);
  await expect.element(screen.getByText('400 USDC')).toBeVisible();
});
