import { Desk } from './desk';
import { expect, test } from './fixtures';
import { signIn, signOut, signOutInApp, tapSignOut } from './signIn';

test.use({ email: 'anna@x.test' });

test('the code from the e-mail signs in, and proves the wallet', async ({
  page,
  openApp,
  world,
}) => {
  await openApp('/');
  await signIn(page, 'Anna@x.test');
  // The backend takes a wallet only for a signature that recovers to it.
  const session = { body: { walletAddress: world.address }, status: 200 };
  await expect.poll(() => world.requests('/v1/auth/session')).toMatchObject([session]);
  await page.goto('/account');
  await expect(page.getByText('anna@x.test')).toBeVisible();
});

test('Google signs in too', async ({ page, openApp }) => {
  await openApp('/');
  await page.getByRole('button', { name: 'Continue with Google' }).click();
  await expect(page).toHaveURL(/\/qhome$/);
});

test('a reload keeps the session and its page, without a backend too', async ({
  page,
  openApp,
  world,
}) => {
  await openApp('/');
  await signIn(page);
  await page.goto('/account');
  world.fail({ on: 'backend', reply: 'close', times: 0 });
  await page.reload();
  await expect(page.getByText('trader@x.test')).toBeVisible();
  await expect(page).toHaveURL(/\/account$/);
});

test('a person keeps the name that they were given', async ({ page, openApp, sandbox, world }) => {
  await openApp('/');
  await signIn(page, 'anna@x.test');
  const { logins, users } = sandbox.world;
  const handle = () => users.get(logins.person('anna@x.test').subject).handle;
  await expect.poll(handle).toMatch(/^[A-Z][a-z]+[A-Z][a-z]+$/);
  const given = handle();

  await signOut(page);
  world.fail({ on: 'backend', match: '/v1/me', reply: { status: 500 }, times: 2 });
  await signIn(page, 'anna@x.test');
  await page.goto('/account');
  await expect(page.getByText(`@${given}`)).toBeVisible();
  expect(handle()).toBe(given);
  expect(world.requests('/v1/me/handle/claim')).toHaveLength(1);
});

test('whoever comes next finds nothing of the last one', async ({ page, openApp, world }) => {
  await openApp('/');
  await signIn(page, 'anna@x.test');
  await page.getByRole('tab', { name: 'Trade' }).click();
  const amount = page.getByRole('textbox', { name: 'Amount' });
  await amount.fill('4321');
  const tokens: string[] = [];
  page.on('request', (request) => tokens.push(request.headers().authorization ?? ''));
  await signOutInApp(page);
  const annas = tokens.find(Boolean)!;
  tokens.length = 0;

  await signIn(page, 'bert@x.test');
  await page.getByRole('tab', { name: 'Trade' }).click();
  await expect(amount).toHaveValue('');
  expect(await page.content()).not.toContain(world.address);
  await page.goto('/account');
  await expect(page.getByText('bert@x.test')).toBeVisible();
  expect(annas).toMatch(/^Bearer /);
  expect(tokens).not.toContain(annas);
});

test('a sign-out that the login service refuses holds all the same', async ({
  page,
  openApp,
  world,
}) => {
  const desk = new Desk(page);
  await desk.listen();
  await openApp('/');
  await signIn(page, 'anna@x.test');
  await page.goto('/account');
  await expect(page.getByText('anna@x.test')).toBeVisible();
  const match = '/login/session';
  world.fail({ on: 'login', match, execute: false, reply: { status: 500 } });
  await tapSignOut(page);
  await desk.hears("this device's session was cleared");
  await page.goto('/qhome');
  await expect(page).toHaveURL(/\/welcome$/);
});
