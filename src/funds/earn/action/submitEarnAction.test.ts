import { beforeEach, expect, test, vi } from 'vitest';
import { publishWalletKind } from '@/auth/wallet/walletKind';
import { errors } from '@/i18n/en/qel/errors';
import { errors as turkish } from '@/i18n/tr/qel/errors';
import { i18n } from '@/i18n/translator';
import { findSpotReturn } from '../../transfers/spotReturn';
import { registerSpotSweepRunner } from '../../transfers/spotSweepRunner';
import { earnWorld, type Misfortune } from '../testing/earnWorld';
import { getEarnProgress } from './earnProgress';

vi.mock('@/venue/userAccount', { spy: true });
vi.mock('@/portfolio/balances/invalidateBalances', () => ({
  invalidateBalances: vi.fn(),
  lastBalanceSweepAt: () => 0,
}));
vi.mock('@/settings/posture', async (original) => ({
  ...(await original<object>()),
  assertSigningAllowed: () => {},
}));

const subscribe = (amountUsdc: number) => ({ op: 'subscribe', amountUsdc }) as const;
const redeem = (amountUsdc: number, all = false) => ({ op: 'redeem', amountUsdc, all }) as const;

beforeEach(() => {
  vi.useFakeTimers();
  publishWalletKind('embedded');
});

test('what is missing in Spot is brought there, lent, and all of it is taken back to Perps', async () => {
  const world = earnWorld({});
  world.money.perps = 70_000;
  world.receiveSpot(30);
  expect(await world.tap(subscribe(100.5))).toBe('done');
  expect(world.sent.map(({ action }) => action)).toMatchObject([
    { type: 'usdClassTransfer', amount: '70.5', toPerp: false },
    // The venue hashes decimals in their shortest form.
    { type: 'borrowLend', operation: 'supply', token: 0, amount: '100.5' },
  ]);

  world.receiveSpot(30);
  expect(await world.tap(redeem(40))).toBe('done');
  expect(await world.tap(redeem(60.5, true))).toBe('done');
  await world.later(0);
  expect(world.sent.at(-1)!.action).toHaveProperty('amount', null);
  expect(world.swept).toEqual([40, 60.5]);
  expect([world.money.earn, world.device.size]).toEqual([0, 0]);
});

test.each([
  ['new', 'done'],
  ['portfolio', errors.earnPortfolio],
] as const)('what an account in mode "%s" has lent is given back: %s', async (mode, end) => {
  const world = earnWorld({ mode });
  world.money.earn = 100;
  expect(await world.tap(redeem(100, true))).toBe(end);
});

test('a unified account moves nothing, and its tap waits for one read', async () => {
  const world = earnWorld({ mode: 'unified' });
  world.prepare();
  await world.later(1000);
  world.log.length = 0;
  expect(await world.tap(subscribe(100))).toBe('done');
  const beforePost = world.log.slice(0, world.log.indexOf('post'));
  expect(beforePost.filter((call) => /walkLedger|spotUsdc/.test(call))).toEqual(['walkLedger']);
  expect(world.log).not.toContain('signTypedData');
  expect(await world.tap(redeem(100, true))).toBe('done');
  await world.later(0);
  expect([world.sent.length, world.swept]).toEqual([2, []]);
});

const IN_SPOT = /Your USDC is in your Spot balance/;

test.each<[string, Misfortune, 'embedded' | 'external', RegExp, number[]]>([
  ['refused', { lending: 'refused' }, 'embedded', /^Refused\. Your USDC.+automatically\.$/, [100]],
  [
    'refused',
    { lending: 'refused' },
    'external',
    /^Refused\. .+ move it to Perps from Assets\.$/,
    [],
  ],
  [
    'lost',
    { lending: 'lost' },
    'embedded',
    /may or may not have applied.+in about a minute\.$/,
    [],
  ],
])(
  'USDC that was moved, and whose lending is %s, is brought back only when it was not lent: %j, %s',
  async (_how, misfortune, kind, text, swept) => {
    publishWalletKind(kind);
    const world = earnWorld({});
    expect(await world.tap(subscribe(100), misfortune)).toMatch(text);
    await world.later(0);
    expect(world.swept).toEqual(swept);
    expect(getEarnProgress(world.wallet())).toMatchObject({ status: 'failed', step: null });
  },
);

test.each([
  [subscribe(100), { amount: '100.00', toPerp: false, forEarn: true }],
  [redeem(100), { operation: 'withdraw', amount: '100.00' }],
])(
  'an app that ends while the USDC of %j lies in Spot still knows of it',
  async (request, known) => {
    vi.spyOn(console, 'warn').mockImplementation(() => {}); // of the device that is gone
    const world = earnWorld({});
    world.money.earn = 10_000;
    const strike = async (call: () => unknown, name: string) => {
      if (name === 'spotUsdc' && world.money.spot > 0) world.die();
      return call();
    };
    expect(await world.tap(request, { strike })).toBe('died');
    const records = [...world.device.values()].map((text) => JSON.parse(text) as object);
    expect(records).toMatchObject([known]);
  },
);

test.each([subscribe(100), redeem(100)])(
  'who repeats %j, which was carried out unseen, does not do it twice',
  async (request) => {
    const world = earnWorld({ ledgerLagMs: 40_000 });
    world.money.earn = 30_000;
    expect(await world.tap(request, { lending: 'answer lost' })).toMatch(/may or may not/);
    const { earn } = world.money;
    await world.later(60_000);
    expect(await world.tap(request)).toMatch(/^Your earlier request has gone through/);
    expect(world.money.earn).toBe(earn);
    // They know now: the next one is meant.
    expect(await world.tap(request)).toBe('done');
    expect(world.money.earn).not.toBe(earn);
  },
);

test('USDC that returns to Perps is sent again until it has left, and no longer', async () => {
  const world = earnWorld({});
  world.money.earn = 10_000;
  const answers = [false, false, true];
  registerSpotSweepRunner(async () => answers.shift()!);
  expect(await world.tap(redeem(40))).toBe('done');
  await world.later(0);
  expect([answers, world.device.size]).toEqual([[], 0]);
});

test.each([
  ['fails', async () => false],
  ['has stopped', null],
])('USDC that did not get back to Perps, as the sweep %s, is noted for it', async (_, runner) => {
  const world = earnWorld({});
  world.money.earn = 10_000;
  world.receiveSpot(30);
  registerSpotSweepRunner(runner);
  expect(await world.tap(redeem(40))).toBe('done');
  await world.later(0);
  expect(await findSpotReturn(world.wallet())).toEqual({ usdc: 40, rest: 30 });
});

test('USDC that was moved for a lost loan is noted by the next request, if that finds out first', async () => {
  const world = earnWorld({});
  world.receiveSpot(30);
  expect(await world.tap(subscribe(50), { lending: 'lost' })).toMatch(/may or may not/);
  await world.later(150_000);
  expect(await world.tap(subscribe(10), { lending: 'refused' })).toBe('Refused.');
  expect(await findSpotReturn(world.wallet())).toEqual({ usdc: 20, rest: 30 });
});

test('so is USDC of which nobody knew that it had been moved', async () => {
  const world = earnWorld({ ledgerLagMs: 40_000 });
  world.receiveSpot(30);
  expect(await world.tap(subscribe(50), { transfer: 'answer lost' })).toMatch(
    /may still go through/,
  );
  await world.later(60_000);
  expect(await world.tap(subscribe(10), { lending: 'refused' })).toBe('Refused.');
  expect(await findSpotReturn(world.wallet())).toEqual({ usdc: 20, rest: 30 });
});

test('so is USDC that was taken back unseen', async () => {
  const world = earnWorld({ ledgerLagMs: 40_000 });
  world.money.earn = 10_000;
  world.receiveSpot(30);
  expect(await world.tap(redeem(100, true), { lending: 'answer lost' })).toMatch(/may or may not/);
  await world.later(60_000);
  expect(await world.tap(subscribe(10), { lending: 'refused' })).toBe('Refused.');
  expect(await findSpotReturn(world.wallet())).toEqual({ usdc: 100, rest: 30 });
});

test('so is USDC whose owner signed out before it was lent', async () => {
  const world = earnWorld({});
  const strike = async (call: () => unknown, name: string) => {
    if (name === 'spotUsdc' && world.money.spot > 0) world.signOut();
    return call();
  };
  expect(await world.tap(subscribe(100), { strike })).toMatch(/^Cancelled/);
  world.signIn();
  expect(await world.tap(subscribe(10), { lending: 'refused' })).toBe('Refused.');
  expect(await findSpotReturn(world.wallet())).toEqual({ usdc: 100, rest: 0 });
});

test.each([
  ['walkLedger', 'supplyUnread'],
  ['set', 'supplyNotSecured'],
  ['signAction', 'supplyNotSent'],
] as const)(
  'once USDC was moved, a failure of %s says in every language what was not sent',
  async (broken, text) => {
    i18n.addResourceBundle('tr', 'qel', { errors: turkish });
    for (const [language, texts] of [
      ['en', errors],
      ['tr', turkish],
    ] as const) {
      // prettier-ignore
      await i18n.changeLanguage(language);
      const world = earnWorld({});
      const strike = async (call: () => unknown, name: string) => {
        if (name === broken && world.money.spot > 0) throw new Error('Refused. Nothing was sent.');
        return call();
      };
      const told = await world.tap(subscribe(100), { strike });
      expect(told).toBe(`${texts[text]} ${texts.usdcInSpot}`);
    }
    await i18n.changeLanguage('en');
  },
);

test('of what was in Spot already nothing is said, and nothing leaves it', async () => {
  const world = earnWorld({});
  world.receiveSpot(100);
  expect(await world.tap(subscribe(100), { lending: 'refused' })).not.toMatch(IN_SPOT);
  await world.later(0);
  expect(world.swept).toEqual([]);
});

test.each([
  [subscribe(0.999), 'Subscribe at least 1 USDC.'],
  [subscribe(NaN), 'Enter an amount greater than 0.'],
  [redeem(0), 'Enter an amount greater than 0.'],
])('%j is refused before anything is read', async (request, text) => {
  const world = earnWorld({});
  expect(await world.tap(request)).toBe(text);
  expect(world.log).toEqual([]);
});

test.each(['accountMode', 'spotUsdc', 'walkLedger', 'set'])(
  'when %s fails nothing is sent, and another try is possible',
  async (broken) => {
    const world = earnWorld({});
    const strike = async (call: () => unknown, name: string) => {
      if (name === broken) throw new Error('503');
      return call();
    };
    expect(await world.tap(subscribe(10), { strike })).toMatch(/nothing was sent/);
    expect(world.sent).toEqual([]);
    expect(await world.tap(subscribe(10))).toBe('done');
  },
);

test('a second request is refused, and leaves the progress of the first alone', async () => {
  const world = earnWorld({});
  const steps: (string | null | undefined)[] = [];
  const strike = async (call: () => unknown) => {
    steps.push(getEarnProgress(world.wallet())?.step);
    return call();
  };
  const first = world.tap(subscribe(10), { strike });
  expect(await world.tap(redeem(5), { strike })).toMatch(/^Another Earn action is still being/);
  expect(await first).toBe('done');
  expect([...new Set(steps)]).toEqual(['preparing', 'toSpot', 'confirming', 'supplying']);
  expect(getEarnProgress(world.wallet())).toMatchObject({ amount: '10.00', status: 'done' });
});
