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

test('"Max" and "100%" leave what prices may take, which can still be typed', async () => {
  const onConfirm = vi.fn();
  await stage(
    <EarnForm
      wallet={null}
      supplyYearlyRate={0.05}
      subscribeMax={500}
      subscribeReserve={4.5}
      redeemMax={0}
      canSubscribe
      busy={false}
      onConfirm={onConfirm}
    />,
  );
  const box = page.getByRole('textbox');
  for (const [name, amount] of [
    ['Max', '495.5'],
    ['50%', '250'],
    ['100%', '495.5'],
  ]) {
    await page.getByRole('button', { name }).click();
    await until(() => expect(box.element()).toHaveProperty('value', amount));
  }
  await box.fill('500');
  await page.getByRole('button', { name: 'Subscribe' }).last().click();
  expect(onConfirm).toHaveBeenCalledWith({ op: 'subscribe', amountUsdc: 500, all: false });
});

test('the amount that is shown as the most can be typed', async () => {
  const onConfirm = vi.fn();
  await stage(
    <EarnForm
      wallet={null}
      supplyYearlyRate={0.05}
      subscribeMax={null}
      redeemMax={1501.2367}
      canSubscribe={false}
      busy={false}
      onConfirm={onConfirm}
    />,
  );
  const shown = page.getByText(/^Redeemable/).element().textContent;
  await page.getByRole('textbox').fill(/[\d.]+/.exec(shown!.replace(',', ''))![0]);
  await page.getByRole('button', { name: 'Redeem' }).last().click();
  expect(onConfirm).toHaveBeenCalledWith({ op: 'redeem', amountUsdc: 1501.2367, all: true });
});
