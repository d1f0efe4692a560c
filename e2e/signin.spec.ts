import type { Sandbox } from '../sandbox/start';
import { expect, test } from './fixtures';
import { signIn, signOut, signOutInApp } from './signIn';

const requests = ({ world }: Sandbox, path: string) =>
  world.log.since(0).filter((request) => request.path === path);

const person = ({ world }: Sandbox, email: string) => {
  const { subject, address } = world.logins.person(email);
  return { address, handle: world.users.get(subject).handle };
};

test('the code from the e-mail signs in, and proves the wallet', async ({
  page,
  openApp,
  sandbox,
}) => {
  await openApp('/');
  await signIn(page, 'Anna@x.test');
  await page.goto('/account');
  await expect(page.getByText('Wallet linked')).toBeVisible();
  await expect(page.getByText('anna@x.test')).toBeVisible();
  const { address } = person(sandbox, 'anna@x.test');
  await expect(page.getByText(address)).toBeVisible();
  // The backend takes a wallet only for a signature that recovers to it.
  const [session] = requests(sandbox, '/v1/auth/session');
  expect(session).toMatchObject({ body: { walletAddress: address }, status: 200 });
});

test('Google signs in too', async ({ page, openApp }) => {
  await openApp('/');
  await page.getByRole('button', { name: 'Continue with Google' }).click();
  await expect(page).toHaveURL(/\/qhome$/);
});

test('a reload keeps the session and its page, without a backend too', async ({
  page,
  openApp,
  sandbox,
}) => {
  await openApp('/');
  await signIn(page);
  await page.goto('/account');
  sandbox.world.faults.add({ on: 'backend', reply: 'close', times: 0 });
  await page.reload();
  await expect(page.getByText('trader@x.test')).toBeVisible();
  await expect(page).toHaveURL(/\/account$/);
});

test('a person keeps the name that they were given', async ({ page, openApp, sandbox }) => {
  await openApp('/');
  await signIn(page, 'anna@x.test');
  const handle = () => person(sandbox, 'anna@x.test').handle;
  await expect.poll(handle).toMatch(/^[A-Z][a-z]+[A-Z][a-z]+$/);
  const given = handle();

  await signOut(page);
  sandbox.world.faults.add({ on: 'backend', match: '/v1/me', reply: { status: 500 }, times: 2 });
  await signIn(page, 'anna@x.test');
  await page.goto('/account');
  await expect(page.getByText('Wallet linked')).toBeVisible();
  expect(handle()).toBe(given);
  expect(requests(sandbox, '/v1/me/handle/claim')).toHaveLength(1);
});

test('whoever comes next finds nothing of the last one', async ({ page, openApp, sandbox }) => {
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
  expect(await page.content()).not.toContain(person(sandbox, 'anna@x.test').address);
  await page.goto('/account');
  await expect(page.getByText('bert@x.test')).toBeVisible();
  await expect(page.getByText(person(sandbox, 'bert@x.test').address)).toBeVisible();
  expect(annas).toMatch(/^Bearer /);
  expect(tokens).not.toContain(annas);
});

test('a sign-out that the login service refuses holds all the same', async ({
  page,
  openApp,
  sandbox,
}) => {
  await openApp('/');
  await signIn(page);
  await page.goto('/account');
  await expect(page.getByText('trader@x.test')).toBeVisible();
  const match = '/login/session';
  sandbox.world.faults.add({ on: 'login', match, execute: false, reply: { status: 500 } });
  await page.getByRole('button', { name: 'Sign out' }).click();
  await expect(page).toHaveURL(/\/welcome$/);
  await expect(page.getByText("this device's session was cleared")).toBeVisible();
  await page.goto('/qhome');
  await expect(page).toHaveURL(/\/welcome$/);
});
