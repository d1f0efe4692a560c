import { beforeEach, describe, expect, test, vi } from 'vitest';
import { RelayTimeoutError } from '@/core/timers/deadlines';
import { EARN_INTENT_SURFACE, withExclusiveIntentSurface } from '@/execution/intents/intentSurface';
import { hasApprovedKey } from '@/execution/permission/agentApproval';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { fetchSpotFlags, spotFlags } from '@/spot/flags/spotFlags';
import { switchEmbeddedToUnifiedNow } from '@/spot/unified/offerUnifiedSwitch';
import { noteOpenSheet } from '@/ui/openSheets';
import type { UserFill } from '@/venue/history/fills';
import type { LedgerUpdate } from '@/venue/history/ledger';
import {
  fetchSpotUsdcBalance,
  fetchUserFillsSince,
  resolveAccountMode,
  walkLedgerUpdates,
} from '@/venue/userAccount';
import {
  EARN_EXPIRES_AFTER_MS,
  EARN_EXPIRY_SLACK_MS,
  type PendingEarnAction,
} from '../ledgerProof/earnLedger';
import { findPendingEarnAction, setPendingEarnAction } from '../ledgerProof/pendingEarnAction';
import {
  clearPendingSpotTransfer,
  getPendingSpotTransfer,
  setPendingSpotTransfer,
} from '../ledgerProof/pendingSpotTransfer';
import { SPOT_TRANSFER_STALE_MS } from '../ledgerProof/spotTransferLedger';
import { askMoveToPerps } from './askMoveToPerps';
import { relaySpotTransfer } from './relaySpotTransfer';
import { noteSpotReturn, whileReturning } from './spotReturn';
import { createSpotSweep, newSweepMemory, SPOT_SWEEP_TIMEOUT_HOLD_MS } from './spotSweep';

vi.mock('@/venue/userAccount', { spy: true });
vi.mock('@/spot/flags/spotFlags', { spy: true });
vi.mock('@/execution/permission/agentApproval', () => ({ hasApprovedKey: vi.fn() }));
vi.mock('@/spot/unified/offerUnifiedSwitch', () => ({ switchEmbeddedToUnifiedNow: vi.fn() }));
vi.mock('./askMoveToPerps', () => ({ askMoveToPerps: vi.fn() }));
vi.mock('./relaySpotTransfer', () => ({ relaySpotTransfer: vi.fn(), readBalancesAgain: vi.fn() }));

const relay = vi.mocked(relaySpotTransfer);
const question = vi.mocked(askMoveToPerps);
const balance = vi.mocked(fetchSpotUsdcBalance);
const fills = vi.mocked(fetchUserFillsSince);
const mode = vi.mocked(resolveAccountMode);
const ledger = vi.mocked(walkLedgerUpdates);
const moved = () => relay.mock.calls.map(([, { amount }]) => amount);
const asked = () => question.mock.calls.map(([amount]) => amount);

let isSpotOn = false;
let isMounted = true;
let wallet = '';
let wallets = 0;
let sweep: ReturnType<typeof createSpotSweep>;

const holds = (total: number, hold = 0) => balance.mockResolvedValue({ total, hold });
const settled = () => vi.advanceTimersByTimeAsync(0);

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  fakeDevice();
  isSpotOn = false;
  isMounted = true;
  wallet = `0xA${wallets++}`;
  mode.mockResolvedValue('standard');
  relay.mockReset().mockResolvedValue();
  question.mockReset().mockResolvedValue('later');
  fills.mockResolvedValue({ fills: [], complete: true });
  ledger.mockResolvedValue({ rows: [], complete: true, dateHeader: null });
  vi.mocked(fetchSpotFlags).mockImplementation(async () => spotFlags({ spotEnabled: isSpotOn }));
  const owner = { wallet, generation: 0, isSignedIn: () => isMounted };
  sweep = createSpotSweep(() => ({ owner, signTypedData: vi.fn() }), newSweepMemory());
});

test.each([
  ['all that no order holds', 35.5, 10, {}, ['25.50']],
  ['nothing below 1 USDC', 0.99, 0, {}, []],
  ['less, when the app asks for it', 0.99, 0, { minUsdc: 0.01, appInitiated: true }, ['0.99']],
  ['no more than the app has put there', 10, 0, { appInitiated: true, maxUsdc: 3 }, ['3.00']],
  ['no fraction of a cent less', 3.0001, 0, { appInitiated: true, maxUsdc: 3 }, ['3.0001']],
  ['nothing by a limit that is below zero', 10, 0, { appInitiated: true, maxUsdc: -1 }, []],
])('without spot trading it moves %s', async (_what, total, hold, request, amounts) => {
  holds(total, hold);
  await sweep(request);
  expect(moved()).toEqual(amounts);
  expect(asked()).toEqual([]);
});

test('a round that finds nothing to do reads the venue twice, and not at all for a unified account', async () => {
  holds(0);
  await sweep();
  expect([mode, balance, ledger].map(({ mock }) => mock.calls.length)).toEqual([1, 1, 0]);
  mode.mockResolvedValue('unified');
  await sweep();
  expect(balance).toHaveBeenCalledTimes(1);
});

test('with spot trading it asks about what has come, and about nothing else', async () => {
  isSpotOn = true;
  holds(100);
  await sweep();
  await sweep();
  expect(asked()).toEqual(['100.00']);
  holds(100, 30); // an order rests
  await sweep();
  holds(70); // coins were bought
  await sweep();
  expect(asked()).toHaveLength(1);
  holds(80);
  await sweep();
  expect(asked()).toEqual(['100.00', '80.00']);
  question.mockResolvedValue('mute');
  holds(90);
  await sweep();
  await settled();
  holds(100);
  await sweep();
  expect(asked()).toHaveLength(3);
  expect(moved()).toEqual([]);
});

test('what was sold has not arrived, whether or not something else has', async () => {
  isSpotOn = true;
  const trade = (side: 'A' | 'B', sz: number, coin = '@107') =>
    ({ coin, side, px: 25, sz, fee: 0.05 }) as UserFill;
  holds(100);
  await sweep();
  fills.mockResolvedValue({
    fills: [trade('A', 4), trade('B', 1), trade('A', 40, 'BTC')],
    complete: true,
  });
  holds(174.95);
  await sweep();
  expect(asked()).toEqual(['100.00']);
  fills.mockResolvedValue({ fills: [trade('A', 1)], complete: true });
  holds(220);
  await sweep();
  expect(asked()).toEqual(['100.00', '220.00']);
  // While nobody can tell, it is neither asked about nor taken note of.
  fills.mockRejectedValueOnce(new Error('offline'));
  holds(300);
  await sweep();
  expect(asked()).toHaveLength(2);
  await sweep();
  expect(asked()).toHaveLength(3);
});

test('the question waits until what lies above the page is closed', async () => {
  isSpotOn = true;
  holds(100);
  const close = noteOpenSheet(() => {});
  await sweep();
  await settled();
  expect(asked()).toEqual([]);
  close();
  await settled();
  expect(asked()).toEqual(['100.00']);
});

test('an account that has become a unified one meanwhile is not asked', async () => {
  isSpotOn = true;
  holds(100);
  mode.mockResolvedValueOnce('standard').mockResolvedValueOnce('unified');
  await sweep();
  await settled();
  expect(asked()).toEqual([]);
  // Where it cannot be told, the question stands as before.
  mode.mockResolvedValueOnce('standard').mockRejectedValueOnce(new Error('offline'));
  holds(200);
  await sweep();
  await settled();
  expect(asked()).toEqual(['200.00']);
});

test('nobody is asked before the key that gives the account one balance is approved', async () => {
  isSpotOn = true;
  holds(700);
  const flags = spotFlags({ spotEnabled: true, unifiedExistingPrompt: true });
  vi.mocked(fetchSpotFlags).mockResolvedValue(flags);
  vi.mocked(hasApprovedKey).mockResolvedValueOnce(false).mockResolvedValue(true);
  await sweep();
  expect([asked(), vi.mocked(switchEmbeddedToUnifiedNow).mock.calls]).toEqual([[], []]);
  // The venue may refuse the change: then the money is asked about after all.
  vi.mocked(switchEmbeddedToUnifiedNow).mockResolvedValueOnce('refused');
  await sweep();
  await settled();
  expect(asked()).toEqual(['700.00']);
});

test('an answer that comes late moves what is still there, and only what it was about', async () => {
  isSpotOn = true;
  let answer = (_: 'move') => {};
  question.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  holds(100);
  await sweep();
  holds(300);
  await sweep();
  expect(asked()).toHaveLength(1); // one question at a time
  holds(60);
  answer('move');
  await settled();
  expect(moved()).toEqual(['60.00']);
  question.mockResolvedValue('later');
  holds(5);
  await sweep();
  expect(asked()).toEqual(['100.00', '5.00']); // new, though less than before
});

test('a move that was agreed to and failed is asked about again, until it is made', async () => {
  isSpotOn = true;
  question.mockResolvedValue('move');
  relay.mockRejectedValueOnce(new Error('503'));
  holds(100, 20);
  await sweep();
  await settled();
  await sweep();
  await settled();
  expect([asked(), moved()]).toEqual([
    ['80.00', '80.00'],
    ['80.00', '80.00'],
  ]);
  holds(20, 20);
  await sweep();
  expect(asked()).toHaveLength(2);
});

test("what the app has put there is moved after the round under way, and never somebody else's", async () => {
  isSpotOn = true;
  holds(0);
  const round = sweep();
  await sweep({ appInitiated: true, maxUsdc: 5, user: wallet });
  expect(moved()).toEqual([]);
  holds(5);
  const next = sweep();
  await Promise.all([next, sweep({ appInitiated: true, maxUsdc: 5, user: wallet }), round]);
  await sweep({ appInitiated: true, maxUsdc: 5, user: '0xB' });
  expect(moved()).toEqual(['5.00']);
});

test('what the app has put there may show late: it hears that another try is due', async () => {
  isSpotOn = true;
  const request = { minUsdc: 0.01, appInitiated: true, maxUsdc: 5, user: wallet };
  holds(0);
  expect(await sweep(request)).toBe(false);
  holds(5);
  const duringAnother = withExclusiveIntentSurface(
    { wallet },
    EARN_INTENT_SURFACE,
    'transfer',
    () => sweep(request),
  );
  expect(await duringAnother).toBe(false);
  expect(await sweep(request)).toBe(true);
  expect([moved(), asked()]).toEqual([['5.00'], []]);
});

test('after the sweep has stopped an answer moves nothing', async () => {
  isSpotOn = true;
  holds(100);
  question.mockImplementation(async () => {
    isMounted = false;
    return 'move';
  });
  await sweep();
  await settled();
  expect(moved()).toEqual([]);
});

test('a lost answer pauses it, any other failure does not', async () => {
  holds(10);
  relay.mockRejectedValueOnce(new Error('refused'));
  await sweep();
  relay.mockRejectedValueOnce(new RelayTimeoutError());
  await sweep();
  await sweep();
  expect(moved()).toHaveLength(2);
  await vi.advanceTimersByTimeAsync(SPOT_SWEEP_TIMEOUT_HOLD_MS);
  await sweep();
  expect(moved()).toHaveLength(3);
});

test('it keeps off while another transfer is open, and settles one that was forgotten', async () => {
  holds(10);
  await withExclusiveIntentSurface({ wallet }, EARN_INTENT_SURFACE, 'transfer', () => sweep());
  const record = { amount: '5.00', tapAt: Date.now(), seenHashes: [], venueAnchorMs: Date.now() };
  await setPendingSpotTransfer(wallet, record);
  await sweep();
  await clearPendingSpotTransfer(wallet);
  balance.mockImplementationOnce(async () => {
    await setPendingSpotTransfer(wallet, record); // the user was quicker
    return { total: 10, hold: 0 };
  });
  await sweep();
  expect([moved(), ledger.mock.calls]).toEqual([[], []]);
  await vi.advanceTimersByTimeAsync(SPOT_TRANSFER_STALE_MS + 1);
  await sweep();
  expect([moved(), getPendingSpotTransfer(wallet)]).toEqual([['10.00'], null]);
});

describe('USDC that was to be lent when the app ended', () => {
  beforeEach(async () => {
    isSpotOn = true;
    holds(30);
    await sweep(); // their own, which they keep
    holds(130);
    const tapAt = Date.now();
    const record = { amount: '100.00', tapAt, seenHashes: [], venueAnchorMs: tapAt, toPerp: false };
    await setPendingSpotTransfer(wallet, { ...record, forEarn: true });
    const row = { type: 'accountClassTransfer', usdc: '100', toPerp: false };
    ledger.mockResolvedValue({
      rows: [{ time: tapAt, hash: '0x1', delta: row }],
      complete: true,
      dateHeader: null,
    });
    await vi.advanceTimersByTimeAsync(SPOT_TRANSFER_STALE_MS + 1);
  });

  test('goes back without a question, also when the first try fails', async () => {
    relay.mockRejectedValueOnce(new Error('503'));
    await sweep();
    await sweep();
    expect([moved(), asked()]).toEqual([['100.00', '100.00'], ['30.00']]);
    holds(45); // what comes now is the user's own again
    await sweep();
    expect([moved().length, asked()]).toEqual([2, ['30.00', '45.00']]);
  });

  test("leaves the user's own alone, when it has been lent or moved since", async () => {
    relay.mockRejectedValueOnce(new Error('503'));
    await sweep();
    holds(30);
    await sweep();
    holds(60);
    await sweep();
    expect([moved(), asked()]).toEqual([['100.00'], ['30.00', '60.00']]);
  });
});

describe('USDC that was moved to be lent, and whose loan has no answer', () => {
  let record: PendingEarnAction;
  /** The venue's ledger, and its time now. */
  const shows = (...rows: LedgerUpdate[]) =>
    ledger.mockImplementation(async () => {
      return { rows, complete: true, dateHeader: new Date().toUTCString() };
    });

  beforeEach(async () => {
    isSpotOn = true;
    holds(30);
    await sweep(); // their own, which they keep
    question.mockClear();
    holds(50);
    const now = Date.now();
    record = {
      operation: 'supply',
      amount: '50',
      tapAt: now,
      nonce: now,
      expiresAfter: now + EARN_EXPIRES_AFTER_MS,
      seenHashes: [],
      venueAnchorMs: now,
      fromPerps: '20.00',
    };
    await setPendingEarnAction(wallet, record);
    shows();
  });

  test('is left alone while it may be lent, and goes back without a question', async () => {
    await sweep();
    expect([asked(), moved()]).toEqual([[], []]);
    await vi.advanceTimersByTimeAsync(EARN_EXPIRES_AFTER_MS + EARN_EXPIRY_SLACK_MS + 1000);
    await sweep();
    expect([asked(), moved()]).toEqual([[], ['20.00']]);
    expect(await findPendingEarnAction(wallet)).toBeNull();
  });

  test('was lent after all: the same request is still refused once, and nothing else waits', async () => {
    const delta = { type: 'borrowLend', token: 'USDC', operation: 'supply', amount: '50' };
    shows({ time: Date.now(), hash: '0x1', delta });
    holds(40);
    ledger.mockClear();
    await sweep();
    await sweep();
    expect([asked(), moved(), ledger.mock.calls.length]).toEqual([['40.00'], [], 1]);
    expect(await findPendingEarnAction(wallet)).toBe(record);
  });

  test.each(['50', null])(
    'USDC that was taken back (%s) goes to Perps once, and the next equal request is refused once',
    async (amount) => {
      const delta = { type: 'borrowLend', token: 'USDC', operation: 'withdraw', amount: '50' };
      record = { ...record, operation: 'withdraw', amount, fromPerps: undefined };
      await setPendingEarnAction(wallet, record);
      shows({ time: Date.now(), hash: '0x1', delta });
      holds(80);
      await sweep();
      expect([asked(), moved()]).toEqual([[], ['50.00']]);
      holds(30);
      await sweep();
      holds(45); // the user's own
      await sweep();
      expect([asked(), moved()]).toEqual([['45.00'], ['50.00']]);
      expect(await findPendingEarnAction(wallet)).toMatchObject({ operation: 'withdraw', amount });
    },
  );

  test('is left to an Earn action that begins while the ledger is read', async () => {
    await vi.advanceTimersByTimeAsync(EARN_EXPIRES_AFTER_MS + EARN_EXPIRY_SLACK_MS + 1000);
    const next = { ...record, nonce: Date.now() };
    balance.mockImplementationOnce(async () => {
      await setPendingEarnAction(wallet, next);
      return { total: 50, hold: 0 };
    });
    await sweep();
    expect([asked(), moved(), await findPendingEarnAction(wallet)]).toEqual([[], [], next]);
  });
});

test('USDC that was on its way back when the app ended goes on, and the rest stays', async () => {
  isSpotOn = true;
  await noteSpotReturn(wallet, { usdc: 40, rest: 30 });
  holds(70);
  await sweep();
  holds(30);
  await sweep();
  expect([moved(), asked()]).toEqual([['40.00'], []]);
  holds(45);
  await sweep();
  expect([moved().length, asked()]).toEqual([1, ['45.00']]);
});

test('while somebody is at work on it, the sweep leaves it to them', async () => {
  isSpotOn = true;
  holds(70);
  await whileReturning(
    wallet,
    async () => ({ usdc: 40, rest: 30 }),
    async () => {
      await sweep();
      return false;
    },
  );
  expect([moved(), asked()]).toEqual([[], []]);
  await sweep();
  expect(moved()).toEqual(['40.00']);
});

test.each([
  ['comes back', true, 70, ['40.00']],
  ['fails too', false, 90, ['60.00']],
])(
  'a return that failed is made up for when the next one %s',
  async (_, isBack, total, amounts) => {
    isSpotOn = true;
    await noteSpotReturn(wallet, { usdc: 40, rest: 30 });
    await whileReturning(
      wallet,
      async () => ({ usdc: 20, rest: 70 }),
      async () => isBack,
    );
    holds(total);
    await sweep();
    expect([moved(), asked()]).toEqual([amounts, []]);
  },
);

test('what was to return before the account became unified is not taken later', async () => {
  isSpotOn = true;
  await noteSpotReturn(wallet, { usdc: 40, rest: 30 });
  mode.mockResolvedValueOnce('unified');
  await sweep();
  holds(70);
  await sweep();
  expect([moved(), asked()]).toEqual([[], ['70.00']]);
});

test('where accounts become unified, that is done instead', async () => {
  vi.mocked(fetchSpotFlags).mockResolvedValue(spotFlags({ unifiedExistingPrompt: true }));
  holds(10);
  vi.mocked(switchEmbeddedToUnifiedNow).mockResolvedValueOnce('switched');
  await sweep();
  expect(moved()).toEqual([]);
  vi.mocked(switchEmbeddedToUnifiedNow).mockRejectedValueOnce(new Error('no key'));
  await sweep();
  expect(moved()).toEqual(['10.00']);
});
