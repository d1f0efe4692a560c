import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { stage, until } from '@/ui/testStage';
import { EarnForm } from './EarnForm';

test('what was typed for one direction is never sent in the other', async () => {
  const onConfirm = vi.fn();
  const form = (canSubscribe: boolean) => (
    <EarnForm
      wallet={null}
      supplyYearlyRate={0.05}
      subscribeMax={500}
      redeemMax={500.0012}
      canSubscribe={canSubscribe}
      busy={false}
      onConfirm={onConfirm}
    />
  );
  const { rerender } = await stage(form(false));
  await page.getByRole('textbox').fill('100');
  // Only now the app learns that USDC can be lent too.
  await rerender(form(true));
  await page.getByRole('button', { name: 'Redeem' }).last().click();
  expect(onConfirm).toHaveBeenLastCalledWith({ op: 'redeem', amountUsdc: 100, all: false });

  // Everything, with the interest that the box cannot hold.
  await page.getByRole('button', { name: 'Max' }).click();
  await page.getByRole('button', { name: 'Redeem' }).last().click();
  expect(onConfirm).toHaveBeenLastCalledWith({ op: 'redeem', amountUsdc: 500.0012, all: true });

  await page.getByRole('button', { name: 'Subscribe' }).first().click();
  await page.getByRole('textbox').fill('100');
  await rerender(form(false));
  await until(() => expect(page.getByRole('textbox').element()).toHaveProperty('value', ''));
});
