import { expect, test } from './fixtures';
import { signIn, tapSignOut } from './signIn';

test('a name is checked while it is typed, changed once, and then has to wait', async ({
  page,
  openApp,
  sandbox,
  email,
}) => {
  const { logins, users } = sandbox.world;
  await openApp('/');
  await signIn(page, email);
  const user = () => users.get(logins.person(email).subject);
  await expect.poll(() => user().handle).toBeTruthy();
  await page.getByRole('button', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'Edit handle' }).click();

  const box = page.getByRole('textbox', { name: 'Handle' });
  const save = page.getByRole('button', { name: 'Save' });
  await box.fill('  five5 ');
  await expect(save).toBeDisabled();
  await box.fill('satoshi_21');
  await expect(page.getByText('Available', { exact: true })).toBeVisible();
  await save.click();
  await expect(page.getByText('@satoshi_21')).toBeVisible();
  await expect(box).toBeHidden();
  expect(user().handle).toBe('satoshi_21');

  await page.getByRole('button', { name: 'Edit handle' }).click();
  await expect(page.getByText(/You can change your handle again in \d+ days/)).toBeVisible();
  await expect(box).not.toBeEditable();
});

test('a sign-out asks first, and holds', async ({ page, openApp, email }) => {
  await openApp('/');
  await signIn(page, email);
  await page.getByRole('button', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'Sign out' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByText(email)).toBeVisible();
  await tapSignOut(page);
  await page.goto('/');
  await expect(page).toHaveURL(/\/welcome$/);
});
