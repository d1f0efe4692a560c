import { asTimePasses, expect, test } from './fixtures';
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
  users.get('taken').handle = 'satoshi_20';
  await box.fill('Satoshi_20');
  await expect(page.getByText('This handle is taken.')).toBeVisible();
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

test.describe('in a clock that runs ahead', () => {
  // What has been connecting for seconds of that clock is given up.
  test.use({ complaint: /^WebSocket connection to / });

  test('whoever signs in while their profile cannot be read gets a name later, and keeps it', async ({
    page,
    openApp,
    sandbox,
    world,
    email,
  }) => {
    const reply = { status: 500 };
    const fault = world.fail({ on: 'backend', match: '/v1/me', execute: false, reply, times: 0 });
    await page.clock.install();
    await openApp('/');
    await signIn(page, email);
    await page.getByRole('button', { name: 'Account' }).click();
    await expect(page.getByText(email)).toBeVisible();
    await expect(page.getByRole('button', { name: 'Edit handle' })).toBeHidden();
    const { logins, users } = sandbox.world;
    const handle = () => users.get(logins.person(email).subject).handle;
    expect(handle()).toBe('');

    world.end(fault);
    const named = page.getByRole('button', { name: /^@\w+, Edit handle$/ });
    await asTimePasses(page, () => expect(named).toBeVisible({ timeout: 1_000 }));
    const given = handle();
    await page.reload();
    await expect(page.getByText(`@${given}`)).toBeVisible();
    expect(world.requests('/v1/me/handle/claim')).toHaveLength(1);
  });
});

test('the page of a person leads to the sign-in when nobody is signed in', async ({
  page,
  openApp,
}) => {
  await openApp('/account');
  await expect(page).toHaveURL(/\/welcome$/);
});

test('the private key is told about before the page that shows it opens', async ({
  page,
  openApp,
  email,
}) => {
  await openApp('/');
  await signIn(page, email);
  await page.goto('/account');
  await page.getByRole('button', { name: 'Export wallet' }).click();
  await expect(page.getByText('Anyone who has the key controls the funds.')).toBeVisible();
  const opened = page.waitForEvent('popup');
  await page.getByRole('button', { name: 'Open export page' }).click();
  await expect(await opened).toHaveURL(/\/export\/$/);
});
