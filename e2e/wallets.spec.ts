import type { Page } from '@playwright/test';
import { noteArrival } from '../sandbox/backend/arrivals';
import { addressOf } from '../sandbox/keys';
import type { Sandbox } from '../sandbox/start';
import { Trader } from '../sandbox/trader';
import { Desk } from './desk';
import { expect as expectSoon, keepOnDevice, test as base } from './fixtures';
import { signOutInApp } from './signIn';

/** On a busy machine each answer of a wallet takes seconds. */
const expect = expectSoon.configure({ timeout: 45_000 });

/** A person whose key is in a wallet app on the same phone. */
class Owner {
  constructor(
    readonly page: Page,
    private readonly sandbox: Sandbox,
  ) {
    this.wallet.thinkingMs = 0;
  }

  get wallet() {
    return this.sandbox.world.wallets.app();
  }
  /** What the wallet was asked to sign so far, and what it refused. */
  asked = () =>
    this.sandbox.world.log
      .since(0)
      .filter(({ method }) => method === 'WALLET')
      .map(({ body, status }) => {
        const [, text] = (body as { params: string[] }).params;
        const document = /"primaryType":"HyperliquidTransaction:(\w+)"/.exec(text!)?.[1];
        return `${status === null ? 'not ' : ''}${document ?? 'the sign-in'}`;
      });

  async connect() {
    await this.page.getByRole('button', { name: 'Connect existing wallet' }).click();
    await this.tapMetaMask();
  }
  /** The same, with a wallet that agrees. On a busy machine it takes longer than an expectation. */
  async signIn() {
    await this.connect();
    await this.page.waitForURL('**/qhome');
  }
  tapMetaMask = () => this.page.getByRole('button', { name: 'MetaMask' }).click();
  tapApprove = () => this.page.getByRole('button', { name: 'Approve in MetaMask' }).click();
  says = (text: string | RegExp) => expect(this.page.getByText(text)).toBeVisible();
  /** From Home, past the approval. */
  async signOut() {
    await this.page.keyboard.press('Escape');
    await this.mayTrade();
    await signOutInApp(this.page);
  }
  /** Nothing is left to approve. */
  mayTrade = () => expect(this.page.getByRole('heading', { name: 'Approve trading' })).toBeHidden();
}

const test = base.extend<{ owner: Owner }>({
  owner: async ({ page, sandbox, openApp }, provide) => {
    const owner = new Owner(page, sandbox);
    // The wallet's own client: its first use in a process would hold up what the test waits for.
    await import('@walletconnect/sign-client');
    await keepOnDevice(page, { 'vorlo.pushAsk.order.v1': 'asked' });
    await openApp('/?wallets=on');
    await provide(owner);
  },
});

test.slow();

test('a wallet signs in, lets this device trade, and is left in peace', async ({
  owner,
  page,
  sandbox,
  world,
}) => {
  await owner.signIn();
  await owner.says('Approve trading');
  expect(owner.asked()).toEqual(['the sign-in']);
  const { address } = owner.wallet;
  expect([...sandbox.world.users.all()]).toMatchObject([
    { wallet: address, walletKind: 'external' },
  ]);

  await owner.tapApprove();
  await owner.mayTrade();
  const approvals = ['the sign-in', 'ApproveAgent', 'ApproveBuilderFee'];
  expect(owner.asked()).toEqual(approvals);

  const desk = new Desk(page);
  await desk.tab('Trade').click();
  await expect(desk.button('Positions (3)')).toBeVisible();
  await desk.box('Amount').fill('100');
  await desk.button('Buy/Long').click();
  await expect.poll(() => world.posts('order')).toHaveLength(1);
  await desk.onCard('BTCUSDC', 'Close').click();
  await desk.inDialog('Confirm').click();
  await expect(desk.button('Positions (2)')).toBeVisible();
  expect(owner.asked()).toEqual(approvals);

  // A browser forgets the trading key, but not who is signed in.
  await page.reload();
  await owner.tapApprove();
  await owner.mayTrade();
  expect(owner.asked()).toEqual([...approvals, 'ApproveAgent']);
});

test('a refusal is told, and only what was refused is asked for again', async ({ owner, page }) => {
  owner.wallet.verdicts = ['refuse'];
  await owner.connect();
  await owner.says("MetaMask didn't approve the connection.");
  await owner.tapMetaMask();
  await page.waitForURL('**/qhome');

  owner.wallet.verdicts = ['approve', 'refuse'];
  await owner.tapApprove();
  await owner.says(/^Your trading key is approved, but the fee approval didn't complete/);
  await owner.tapApprove();
  await owner.mayTrade();
  expect(owner.asked().slice(1)).toEqual([
    'ApproveAgent',
    'not ApproveBuilderFee',
    'ApproveBuilderFee',
  ]);
});

test('an address that cannot trade here signs nothing, and its session ends', async ({
  owner,
  sandbox,
}) => {
  const sessions = async () => (await owner.wallet.sessions()).length;
  owner.wallet.shown = { chainId: 1 };
  await owner.connect();
  await owner.says('Please approve the connection on the Arbitrum Sepolia network.');
  await expect.poll(sessions).toBe(0);

  const other = new Trader(sandbox.origin, 'ann@example.org');
  await other.signIn();
  await other.approveAgent();
  owner.wallet.shown = { address: addressOf(other.agentKey) };
  await owner.tapMetaMask();
  await owner.says(/^This address is an API wallet/);
  await expect.poll(sessions).toBe(0);
  expect(owner.asked()).toEqual([]);
});

test('a session that was ended in the wallet is missed, and renewed without a sign-in', async ({
  owner,
  page,
}) => {
  await owner.signIn();
  await owner.says('Approve trading');
  await owner.wallet.end();
  await owner.says('Reconnect your wallet first.');
  await page.reload();
  await owner.says('Reconnect your wallet first.');
  await page.getByRole('button', { name: 'Reconnect wallet' }).click();
  await owner.tapMetaMask();
  await owner.tapApprove();
  await owner.mayTrade();
  expect(owner.asked()).toEqual(['the sign-in', 'ApproveAgent', 'ApproveBuilderFee']);
});

test('a transfer that finds the wallet gone has it connected again', async ({
  owner,
  page,
  sandbox,
}) => {
  await owner.signIn();
  await owner.tapApprove();
  await owner.mayTrade();
  const desk = new Desk(page);
  sandbox.world.venue.setAccount(owner.wallet.address, { spot: { USDC: '20' } }, Date.now());
  await desk.tab('Assets').click();
  await desk.button('Transfer').first().click();
  await desk.button('Max').click();
  await owner.wallet.end();
  await desk.button('Confirm').click();
  await owner.says(/^Choose the wallet app holding/);
  await owner.tapMetaMask();
  await desk.button('Confirm').click();
  await expect(page.getByText('Moved 20 USDC to Perp.')).toBeVisible();
});

test('Home asks for the approval that a deposit waits for, and a refusal is no end', async ({
  owner,
  page,
  sandbox,
}) => {
  const { world } = sandbox;
  await owner.signIn();
  await owner.tapApprove();
  await owner.mayTrade();
  const before = owner.asked().length;
  const { address } = owner.wallet;
  const user = [...world.users.all()].find(({ wallet }) => wallet === address)!;
  noteArrival(world, user, { address, amountUsdc: '75' }, world.now());
  const desk = new Desk(page);
  await desk.tab('Trade').click();
  await desk.tab('Home').click(); // reads at once what has come
  await page.getByRole('button', { name: '75.00 USDC · Approve in MetaMask' }).click();
  owner.wallet.verdicts = ['refuse'];
  await owner.tapApprove();
  await expect.poll(owner.asked).toHaveLength(before + 1);
  await owner.tapApprove();
  await owner.says('Credited');
  expect(owner.asked()).toHaveLength(before + 2);
});

test('a loan that waits for the wallet says so, and outlives a sheet that is closed', async ({
  owner,
  page,
  sandbox,
}) => {
  const desk = new Desk(page);
  const progress = page.getByTestId('earn-progress');
  sandbox.world.flags.earnEnabled = true;
  await owner.signIn();
  await owner.tapApprove();
  await owner.mayTrade();
  // What it lends has to come from Perps, which the wallet signs for.
  sandbox.world.venue.setAccount(owner.wallet.address, { spot: { USDC: '0' } }, Date.now());
  await desk.tab('Assets').click();
  await desk.button('Earn').click();
  owner.wallet.verdicts = ['ignore'];
  await desk.lend('20');
  await expect(progress).toContainText('Approve in MetaMask');
  await desk.button('Back').click();
  await desk.button('Back').click();
  await desk.button('Transfer').first().click();
  await desk.inDialog('Close').first().click();
  await desk.button('Earn').click();
  await desk.follow(desk.button('Earnings'), progress);
  await expect(progress).toContainText('Approve in MetaMask');
});

test('the ticket counts on no money that its market cannot have, and says what it waits for', async ({
  owner,
  page,
}) => {
  await owner.signIn();
  await owner.says('Approve trading');
  await page.keyboard.press('Escape');
  const desk = new Desk(page);
  await desk.tab('Trade').click();
  await expect(page.getByText(/^[1-9]\d+\.\d\d USDC$/)).toBeVisible();
  await desk.openMarkets();
  await page.getByRole('searchbox').fill('tsla');
  await desk.market('TSLA').click();
  await owner.says(/^0\.00 USDC$/);
  owner.wallet.verdicts = ['ignore'];
  await desk.box('Amount').fill('100');
  // A tap in the moment in which the page has moved counts for nothing.
  await desk.follow(desk.button('Buy/Long'), page.getByText('Approve in MetaMask'));
});

test('a request that its user has missed comes again with the next tap', async ({
  owner,
  page,
  sandbox,
}) => {
  await owner.signIn();
  await owner.tapApprove();
  await owner.mayTrade();
  const desk = new Desk(page);
  await desk.tab('Trade').click();
  sandbox.world.venue.setAccount(owner.wallet.address, { dropAgents: true }, Date.now());
  owner.wallet.verdicts = ['ignore'];
  await desk.onCard('BTCUSDC', 'Close').click();
  await desk.inDialog('Confirm').click();
  await owner.tapApprove();
  await owner.mayTrade();
  await desk.onCard('BTCUSDC', 'Close').click();
  await desk.inDialog('Confirm').click();
  await expect(desk.button('Positions (2)')).toBeVisible();
});

test('a change to one balance that the wallet declined is offered again, until it is made', async ({
  owner,
  page,
  sandbox,
}) => {
  const { flags, venue } = sandbox.world;
  const { address } = owner.wallet;
  const switched = () => owner.asked().filter((what) => what.endsWith('SetAbstraction'));
  const approveAndSwitch = async () => {
    await owner.tapApprove();
    await owner.mayTrade();
    await page.getByRole('dialog').getByRole('button', { name: 'Switch' }).click();
  };
  flags.unifiedExistingPrompt = true;
  venue.setAccount(address, { mode: 'disabled' }, Date.now());
  await owner.signIn();
  owner.wallet.verdicts = ['approve', 'approve', 'refuse'];
  await approveAndSwitch();
  await expect.poll(switched).toEqual(['not UserSetAbstraction']);
  await page.reload();
  await approveAndSwitch();
  await expect
    .poll(() => venue.state(address, Date.now()))
    .toMatchObject({ mode: 'unifiedAccount' });
});

test('whoever signs out does not wait for a silent wallet', async ({ owner, page }) => {
  await owner.signIn();
  await owner.says('Approve trading');
  owner.wallet.verdicts = ['ignore'];
  await owner.tapApprove();
  await expect.poll(owner.asked).toContain('not ApproveAgent');
  await owner.signOut();
});
