import type { Page } from '@playwright/test';
import { Desk } from './desk';
import { expect, keepOnDevice, test as base } from './fixtures';
import { signIn } from './signIn';

/** What makes and proves passkeys in this browser, as a phone does it once its owner has agreed. */
class Keyring {
  private constructor(
    private readonly send: (method: string, params?: object) => Promise<unknown>,
    private readonly authenticatorId: string,
  ) {}

  static async open(page: Page) {
    const session = await page.context().newCDPSession(page);
    const send = session.send.bind(session) as (
      method: string,
      params?: object,
    ) => Promise<unknown>;
    await send('WebAuthn.enable');
    const added = await send('WebAuthn.addVirtualAuthenticator', {
      options: {
        ...{ protocol: 'ctap2', transport: 'internal' },
        ...{ hasResidentKey: true, hasUserVerification: true },
        ...{ isUserVerified: true, automaticPresenceSimulation: true },
      },
    });
    return new Keyring(send, (added as { authenticatorId: string }).authenticatorId);
  }

  /** As if the passkeys lay on another phone. */
  empty = () => this.send('WebAuthn.clearCredentials', { authenticatorId: this.authenticatorId });
}

const test = base.extend<{ keyring: Keyring; toPasskeys: () => Promise<void> }>({
  // Browsers refuse passkeys at an IP address.
  baseURL: ({ baseURL }, provide) => provide(baseURL!.replace('127.0.0.1', 'localhost')),
  keyring: async ({ page }, provide) => provide(await Keyring.open(page)),
  toPasskeys: async ({ page, openApp, email, keyring: _ }, provide) => {
    await openApp('/');
    await signIn(page, email);
    await provide(() => openApp('/qpasskey'));
  },
});

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const inDialog = (page: Page, name: string) =>
  page.getByRole('dialog').getByRole('button', { name, exact: true });
const state = (page: Page) => page.getByTestId('passkey-state');

async function add(page: Page) {
  await button(page, 'Add passkey').click();
  await inDialog(page, 'Unlock').click();
  await expect(state(page)).toHaveText('Added');
}

async function remove(page: Page) {
  await button(page, 'Remove passkey').click();
  await inDialog(page, 'Remove passkey').click();
}

test('whoever owns the phone adds a passkey, and takes it off with its proof', async ({
  page,
  toPasskeys,
  world,
}) => {
  await toPasskeys();
  await expect(state(page)).toHaveText('Not set up');
  await button(page, 'Add passkey').click();
  await inDialog(page, 'Decline').click();
  await expect(button(page, 'Add passkey')).toBeEnabled();
  expect(world.requests('/login/passkeys')).toEqual([]);

  await add(page);
  await page.reload();
  await expect(state(page)).toHaveText('Added');

  await remove(page);
  await expect(state(page)).toHaveText('Not set up');
  expect(world.requests('/v1/me/passkey-removed')).toEqual([]);
});

test('without its proof a passkey goes only after withdrawals have stopped', async ({
  page,
  toPasskeys,
  keyring,
  world,
}) => {
  await toPasskeys();
  await add(page);
  await keyring.empty();
  const withoutProof = async (answer: string) => {
    await remove(page);
    await inDialog(page, answer).click();
  };
  await withoutProof('Cancel');
  await expect(button(page, 'Remove passkey')).toBeEnabled();

  const noHold = { on: 'backend', match: '/v1/me/passkey-removed' } as const;
  const error = { code: 'CONFLICT', message: 'Not now.', retryable: true };
  world.fail({ ...noHold, execute: false, reply: { status: 409, body: { error } } });
  await withoutProof('Remove and pause withdrawals');
  await expect(page.getByRole('alert')).toContainText('so your passkey was kept');
  await expect(state(page)).toHaveText('Added');

  const noRemoval = { on: 'login', match: '/login/passkeys' } as const;
  world.fail({ ...noRemoval, execute: false, reply: { status: 500 } });
  await withoutProof('Remove and pause withdrawals');
  await expect(page.getByRole('alert')).toContainText('Something went wrong.');
  await expect(page.getByText('Withdrawals are paused until')).toBeVisible();
  await expect(state(page)).toHaveText('Added');

  await withoutProof('Remove and pause withdrawals');
  await expect(state(page)).toHaveText('Not set up');
  await expect(page.getByText('Withdrawals are paused until')).toBeVisible();
});

const invitation = (page: Page) => page.getByRole('heading', { name: 'Secure your account' });

async function isNotInvited(page: Page) {
  await expect(page.getByTestId('account-total')).toBeVisible();
  await page.clock.runFor(5000);
  await expect(invitation(page)).toBeHidden();
}

test('a trader is invited once, whoever has been invited on this device before', async ({
  page,
  openApp,
  keyring: _,
}) => {
  await keepOnDevice(page, { 'vorlo.passkey.offered.somebody-else': '1' });
  await openApp('/');
  await signIn(page, 'trader@example.org');
  await expect(invitation(page)).toBeVisible();
  await button(page, 'Not now').click();
  await expect(invitation(page)).toBeHidden();
  await page.clock.install();
  await page.reload();
  await isNotInvited(page);
});

test('whoever accepts is back at Home with a passkey', async ({ page, openApp, keyring: _ }) => {
  const desk = new Desk(page);
  await desk.listen();
  await openApp('/');
  await signIn(page, 'trader@example.org');
  await button(page, 'Add passkey').click();
  await inDialog(page, 'Unlock').click();
  await desk.hears('Passkey added');
  await expect(page).toHaveURL(/\/qhome$/);
});

test('nobody without money is invited', async ({ page, openApp, keyring: _ }) => {
  await page.clock.install();
  await openApp('/');
  await signIn(page, 'new@example.org');
  await isNotInvited(page);
});
