import { Desk } from './desk';
import { expect, test } from './fixtures';
import { signIn } from './signIn';

test('an account stays while anything is left in it, an empty one goes', async ({
  page,
  openApp,
  world,
  email,
}) => {
  world.setAccount({ perp: { '': '100' } });
  const order = world.rest('BTC', '0.001', world.away(-20));
  world.hold('ETH', '0.01');
  const desk = new Desk(page);
  await desk.listen();
  await openApp('/');
  await signIn(page, email);
  await page.goto('/account');
  await page.getByRole('button', { name: 'Delete account' }).click();
  const remove = async () => {
    await page.getByRole('button', { name: 'Delete Account', exact: true }).click();
    await page.getByRole('button', { name: 'Delete', exact: true }).click();
  };
  await remove();
  await expect(page.getByText('Close your positions first.')).toBeVisible();
  world.hold('ETH', '0');
  await remove();
  await expect(page.getByText('Cancel your open orders first.')).toBeVisible();
  world.cancel('BTC', order);
  await remove();
  await expect(page.getByText('Withdraw your balance first.')).toBeVisible();

  world.setAccount({ perp: { '': '0' } });
  await remove();
  await desk.hears('Your account has been deleted.');
  await expect(page).toHaveURL(/\/welcome$/);
});
