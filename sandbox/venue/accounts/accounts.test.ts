/*
 * Exercises an account's leverage, liquidation, funding, transfers, unified balance, lending, TWAP
 * orders and delayed effects through the simulated venue. A test opens its own desk, sends
 * signed-style actions through `act` or orders through `order`, and then judges the outcome by
 * what `read` returns. Time is virtual: `wait` and `clock` move it, and `jump` moves a price. Many
 * expected figures start from a balance of 1000 USDC and a BTC price near 97000, so a change to
 * either in the desk shifts margins and balances throughout.
 */
import type { PortfolioAnswer } from '@contract/venue';
import { describe, expect, test } from 'vitest';
import { CHAIN, leg, openDesk, START, trigger } from '../testDesk';
import { USDC_IN_TRANSFERS as USDC } from '../world/listings';

const HOUR_MS = 3_600_000;
const GTC = { limit: { tif: 'Gtc' } } as const;
const OK = { status: 'ok', response: { type: 'default' } };
/**
 * Matches a refusal by a fragment of its text, so the rest of the venue's sentence can be reworded
 * without breaking a test.
 */
const refusedFor = (reason: string) => ({
  status: 'err',
  response: expect.stringContaining(reason),
});

describe('leverage', () => {
  const set = (leverage: number, isCross = true) =>
    ({ type: 'updateLeverage', asset: 0, isCross, leverage }) as const;

  test('stays between 1 and the most of the market', () => {
    // 0 and 41 lie just outside the range on either side, and 40 is the upper bound itself, which
    // still has to be accepted.
    const { act } = openDesk().openTrader('ann');
    expect(act(set(0))).toEqual(refusedFor('Invalid leverage'));
    expect(act(set(41))).toEqual(refusedFor('Invalid leverage'));
    expect(act(set(40))).toEqual(OK);
  });

  test('under an open position keeps its mode, and goes down only as far as the margin reaches', () => {
    const { openTrader, read } = openDesk();
    const { act, order, address } = openTrader('ann');
    order([leg({ s: '0.05' })]); // 4850 USDC with a balance of 1000
    // The position was opened as cross, so asking for isolated is refused for the mode alone,
    // before any margin is looked at.
    expect(act(set(20, false))).toEqual(refusedFor('with open position'));
    // At 4 the position needs 4850 / 4 = 1212.5 USDC, more than the whole balance. At 5 it needs
    // 970, which fits even after the trading fee.
    expect(act(set(4))).toEqual(refusedFor('Insufficient margin'));
    expect(act(set(5))).toEqual(OK);
    // Shows that the refused 4 left nothing behind and that the accepted 5 is in force.
    expect(read('activeAssetData', { user: address, coin: 'BTC' })).toEqual({
      leverage: { type: 'cross', value: 5 },
    });
    // With about 970 of 1000 USDC tied up at leverage 5, another 970 USDC of BTC would need 194
    // more, so the order is turned away.
    expect(order([leg()])).toEqual([{ error: expect.stringContaining('Insufficient margin') }]);
  });

  test('margin moves in and out of an isolated position while the rest covers it', () => {
    const { openTrader, read } = openDesk();
    const { act, order, address } = openTrader('ann');
    // `ntli` counts millionths of a USDC and carries the direction in its sign. `isBuy` stays true
    // even when margin is taken out, because the venue does not read it.
    const adjust = (usdc: number) =>
      act({ type: 'updateIsolatedMargin', asset: 0, isBuy: true, ntli: usdc * 1_000_000 });
    const margin = () =>
      Number(read('clearinghouseState', { user: address }).assetPositions[0]!.position.marginUsed);
    // There is no position yet, so there is nothing to move margin into. The same call passes
    // further down.
    expect(adjust(10)).toEqual(refusedFor('without an isolated position'));
    act(set(10, false));
    order([leg()]);
    // About 97 USDC: 970 of value at leverage 10. The checks below compare against this reading
    // because the exact fill price decides it.
    const before = margin();
    expect(adjust(50)).toEqual(OK);
    expect(margin()).toBeCloseTo(before + 50);
    // The position now holds about 147 and needs 97. Taking 60 would leave 87, while taking 40
    // leaves 107.
    expect(adjust(-60)).toEqual(refusedFor('Insufficient margin'));
    expect(adjust(-40)).toEqual(OK);
    // Adding is bounded by the free margin of the account, which started with 1000 USDC, and not
    // by what the position needs.
    expect(adjust(2_000)).toEqual(refusedFor('Insufficient margin'));
  });

  test('a lower one takes the missing margin of an isolated position from the rest', () => {
    const { openTrader, read } = openDesk();
    const { act, order, address } = openTrader('ann');
    act(set(10, false));
    order([leg({ s: '0.02' })]); // 1940 USDC
    // At leverage 1 the position needs all 1940 USDC. It holds 194, and the missing 1746 is more
    // than the rest of the account has.
    expect(act(set(1, false))).toEqual(refusedFor('Insufficient margin'));
    // At leverage 4 it needs 485, so about 291 moves over from the free margin. The refused call
    // before must have put 10 back, or this would not count as a decrease.
    expect(act(set(4, false))).toEqual(OK);
    const [row] = read('clearinghouseState', { user: address }).assetPositions;
    expect(Number(row!.position.marginUsed)).toBeCloseTo(485, 0);
  });
});

describe('liquidation', () => {
  test.each([
    ['Cross', true],
    ['Isolated', false],
  ])(
    'takes a position at the mark, once its margin is below half the least: %s',
    (mode, isCross) => {
      const { openTrader, read, jump } = openDesk();
      const { act, order, address } = openTrader('ann');
      // Set before the order, since the mode cannot be switched once a position is open.
      act({ type: 'updateLeverage', asset: 0, isCross, leverage: 20 });
      order([leg({ s: '0.2' }), leg({ p: '60000', s: '0.01', t: GTC }), trigger('sl', '20000')]);
      const state = () => read('clearinghouseState', { user: address });
      // Taken from the venue's own answer, so the test checks that the announced price and the
      // actual liquidation agree, whatever the maintenance rate is.
      const px = Number(state().assetPositions[0]!.position.liquidationPx);
      // Rounding up and adding 20 lands surely above the liquidation price. The second jump rounds
      // down and subtracts 20, so the two enclose it closely.
      jump('BTC', String(Math.ceil(px) + 20));
      expect(state().assetPositions).toHaveLength(1);
      jump('BTC', String(Math.floor(px) - 20));
      expect(state().assetPositions).toEqual([]);
      // Part of the margin survives, because the position is taken while it still has some left.
      expect(Number(state().withdrawable)).toBeGreaterThan(0);
      // Neither a resting order nor the stop of the closed position may remain.
      expect(read('openOrders', { user: address })).toEqual([]);
      // Fills are listed newest first, whereas the ledger below has its newest row at the end.
      expect(read('userFills', { user: address })[0]).toMatchObject({
        dir: `Liquidated ${mode} Long`,
        liquidation: { liquidatedUser: address },
      });
      const ledger = read('userNonFundingLedgerUpdates', { user: address, startTime: 0 });
      expect(ledger.at(-1)!.delta).toMatchObject({
        type: 'liquidation',
        liquidatedPositions: [{ coin: 'BTC', szi: '0.2' }],
      });
    },
  );

  test('leaves no debt, and an isolated position takes no more than its margin', () => {
    const { openTrader, read, jump } = openDesk();
    const [ann, bob] = [openTrader('ann'), openTrader('bob')];
    // 0.2 BTC is worth 19400 USDC. A fall to 40000 loses about 11400, far more than the 1000 in
    // either account.
    ann.order([leg({ s: '0.2' })]);
    bob.act({ type: 'updateLeverage', asset: 0, isCross: false, leverage: 40 });
    bob.order([leg({ s: '0.2' })]);
    const value = ({ address }: typeof ann) =>
      Number(read('clearinghouseState', { user: address }).marginSummary.accountValue);
    jump('BTC', '40000');
    // The loss of a cross position reaches the whole account, but the value stops at zero instead
    // of going negative.
    expect(value(ann)).toBe(0);
    // At leverage 40 the isolated position held 19400 / 40 = 485 USDC. Only that is lost, so about
    // 515 less the fee remains.
    expect(value(bob)).toBeGreaterThan(500);
    expect(value(bob)).toBeLessThan(520);
  });
});

test('longs pay shorts at every full hour, by the rate that was announced', () => {
  const { openTrader, read, venue, clock, wait } = openDesk();
  const { order, address } = openTrader('ann');
  // One long and one short, so that the hourly run has two positions to settle for the same
  // account.
  order([leg(), leg({ a: 1, b: false, p: '3300', s: '0.2' })]);
  // Read before any time passes: this is the rate of the coming full hour, which the first BTC row
  // must then repeat.
  const announced = venue.figures('BTC', clock.now)!.funding;
  wait(2 * HOUR_MS);
  const rows = read('userFunding', { user: address, startTime: START });
  // The first full hour after the start. If the start were itself a full hour, this would be the
  // one after it, the same rule as in `nextFundingHour`.
  const hour = START - (START % HOUR_MS) + HOUR_MS;
  expect(rows.map(({ time, delta }) => [time, delta.coin])).toEqual([
    [hour, 'BTC'],
    [hour, 'ETH'],
    [hour + HOUR_MS, 'BTC'],
    [hour + HOUR_MS, 'ETH'],
  ]);
  // One payment run makes a single hash for the account and puts it on the row of each position.
  expect(rows[0]!.hash).toBe(rows[1]!.hash);
  expect(rows[0]!.delta.fundingRate).toBe(announced);
  // A long of 0.01 BTC, about 970 USDC, pays when the rate is positive, hence the minus sign. Two
  // decimals leave room for the oracle price having moved a little by then.
  expect(Number(rows[0]!.delta.usdc)).toBeCloseTo(-970 * Number(announced), 2);
  const history = read('fundingHistory', { coin: 'BTC', startTime: START, endTime: clock.now });
  // The public history and the rows of the account must tell the same rates, in the same order.
  expect(history.map(({ fundingRate }) => fundingRate)).toEqual(
    rows.filter(({ delta }) => delta.coin === 'BTC').map(({ delta }) => delta.fundingRate),
  );
});

describe('transfers', () => {
  test('between spot and perpetuals move what is withdrawable', () => {
    const { openTrader, read, clock } = openDesk();
    const { act, order, address } = openTrader('ann');
    const toSpot = (amount: string) =>
      act({ type: 'usdClassTransfer', ...CHAIN, amount, toPerp: false, nonce: clock.now + 1 });
    order([leg({ s: '0.1' })]); // a tenth of 9700 stays, whatever the leverage
    // Of 1000 USDC, 970 has to stay, and the trading fee has already been paid. That leaves
    // slightly less than 30, yet enough for 20.5.
    expect(toSpot('30')).toEqual(refusedFor('Insufficient balance'));
    expect(toSpot('20.5')).toEqual(OK);
    expect(read('spotClearinghouseState', { user: address }).balances).toMatchObject([
      { coin: 'USDC', token: 0, total: '20.5' },
    ]);
  });

  test('to a new account cost 1 USDC on top, and give it a venue account', () => {
    const { openTrader, read, clock, wait } = openDesk();
    const { act, address } = openTrader('ann');
    // Opened without a venue account, so the first money each of them receives has to create one.
    const [bob, eve] = [openTrader('bob', 'none'), openTrader('eve', 'none')];
    expect(read('preTransferCheck', { user: bob.address, source: address })).toMatchObject({
      fee: '1',
      userExists: false,
    });
    const route = {
      sourceDex: '',
      destinationDex: 'spot',
      token: USDC,
      fromSubAccount: '',
    } as const;
    const send = (destination: string, amount: string) =>
      act({ type: 'sendAsset', ...CHAIN, ...route, destination, amount, nonce: clock.now + 1 });
    // The whole balance cannot be sent, because the activation fee of 1 USDC would have to come on
    // top of it.
    expect(send(bob.address, '1000')).toEqual(refusedFor('Insufficient balance'));
    expect(send(bob.address, '100')).toEqual(OK);
    wait(0);
    // The same amount a second time: the account of the receiver now exists, so no activation row
    // and no fee may follow.
    expect(send(bob.address, '100')).toEqual(OK);
    const time = clock.now + 1;
    act({ type: 'usdSend', ...CHAIN, destination: eve.address, amount: '100', time });

    const rows = (user: string) =>
      read('userNonFundingLedgerUpdates', { user, startTime: 0 }).map(({ delta }) => delta);
    // `sendAsset` writes the activation fee as a row of its own and leaves its `fee` at 0, while
    // `usdSend` carries the 1 USDC in the `fee` of its single row.
    expect(rows(address)).toMatchObject([
      { type: 'deposit' },
      { type: 'accountActivationGas', amount: '1' },
      { type: 'send', amount: '100', fee: '0', destination: bob.address },
      { type: 'send', amount: '100' },
      { type: 'internalTransfer', usdc: '100', fee: '1', nonce: time },
    ]);
    expect(rows(bob.address)).toHaveLength(2);
    // 1000 - 101 for the first send, - 100 for the second and - 101 for the one to the other new
    // account gives 698.
    expect(read('clearinghouseState', { user: address }).withdrawable).toBe('698');
    expect(read('userRole', { user: eve.address })).toEqual({ role: 'user' });
    const [[, day]] = read('portfolio', { user: bob.address }) as [PortfolioAnswer[number]];
    expect(day.pnlHistory.at(-1)![1]).toBe('0'); // money received is no profit
  });

  test('out of the venue take their fee from the amount', () => {
    const { openTrader, read, clock } = openDesk();
    const { act, address } = openTrader('ann');
    const withdraw = (amount: string) =>
      act({ type: 'withdraw3', ...CHAIN, destination: address, amount, time: clock.now + 1 });
    // An amount of 1 would be used up by the fee, leaving nothing to pay out.
    expect(withdraw('1')).toEqual(refusedFor('fee of 1 USDC'));
    expect(withdraw('1000.01')).toEqual(refusedFor('Insufficient balance'));
    // The account loses exactly 400, of which 399 leaves the venue and 1 is the fee. The ledger
    // row states the net amount.
    expect(withdraw('400')).toEqual(OK);
    const rows = read('userNonFundingLedgerUpdates', { user: address, startTime: 0 });
    expect(rows.at(-1)!.delta).toEqual({
      type: 'withdraw',
      usdc: '399',
      fee: '1',
      nonce: clock.now,
    });
    expect(read('clearinghouseState', { user: address }).withdrawable).toBe('600');
  });
});

test('a unified account has one balance, with the margin of all dexes on hold', () => {
  const { openTrader, read, clock } = openDesk();
  const { act, order, address } = openTrader('ann');
  const usdc = () => read('spotClearinghouseState', { user: address }).balances[0]!;
  order([leg()]);
  expect(act({ type: 'agentSetAbstraction', abstraction: 'u' })).toEqual(OK);
  expect(read('userAbstraction', { user: address })).toBe('unifiedAccount');
  // A position of about 970 USDC at leverage 20 holds 48.5. It is kept in a variable so that the
  // next check sees just the increase.
  const held = Number(usdc().hold);
  expect(held).toBeCloseTo(48.5, 0);
  expect(Number(usdc().total)).toBeGreaterThan(999);

  // The second position is on another dex, yet its margin has to appear in the same hold.
  expect(order([leg({ a: 110_000, p: '350', s: '2' })])).toMatchObject([{ filled: {} }]);
  expect(Number(usdc().hold)).toBeCloseTo(held + 68, 0);
  expect(read('clearinghouseState', { user: address, dex: 'xyz' }).assetPositions).toHaveLength(1);
  const transfer = { amount: '10', toPerp: false, nonce: clock.now + 1 };
  // With a single balance there are no two sides to move money between, so the transfer is refused
  // whatever the amount.
  expect(act({ type: 'usdClassTransfer', ...CHAIN, ...transfer })).toEqual(refusedFor('unified'));
  const destination = address;
  const time = clock.now + 1;
  // About 999 less 48.5 would roughly cover 950. It is the further 68 held for the other dex that
  // makes this clearly too much.
  expect(act({ type: 'withdraw3', ...CHAIN, destination, amount: '950', time })).toEqual(
    refusedFor('Insufficient balance'),
  );
});

test('open profit of a unified account is shown and cannot be spent, open loss is gone', () => {
  const { openTrader, read, jump, venue, clock } = openDesk();
  const { act, order, address } = openTrader('ann');
  act({ type: 'agentSetAbstraction', abstraction: 'u' });
  const isolated = { coin: 'SOL', szi: '10', entryPx: '190', leverage: 5, isolated: true };
  // The SOL position is placed directly and isolated, next to a cross position in BTC, so the
  // balance is checked for both modes at once.
  venue.setAccount(address, { position: isolated }, clock.now);
  order([leg({ s: '0.1', p: '99000' })]);
  // `look` uses `positionOf`, which is declared after it. That works because `look` is first
  // called once both constants exist.
  const look = () => {
    const { total, hold } = read('spotClearinghouseState', { user: address }).balances[0]!;
    const profit = ['BTC', 'SOL']
      .map((coin) => positionOf(coin))
      .reduce((sum, { unrealizedPnl }) => sum + Number(unrealizedPnl), 0);
    return { total: Number(total), free: Number(total) - Number(hold), profit };
  };
  const positionOf = (name: string) =>
    read('clearinghouseState', { user: address }).assetPositions.find(
      ({ position }) => position.coin === name,
    )!.position;

  const before = look();
  jump('BTC', '99000');
  jump('SOL', '200');
  const richer = look();
  // BTC alone gains about 2000 a coin on 0.1 BTC, so some 200 USDC, and SOL adds its own gain.
  expect(richer.profit - before.profit).toBeGreaterThan(200);
  expect(richer.total - before.total).toBeCloseTo(richer.profit - before.profit, 4);
  // The total rose with the profit, so the hold must have risen at least as much for the free part
  // not to grow.
  expect(richer.free).toBeLessThanOrEqual(before.free);

  jump('BTC', '95000');
  const poorer = look();
  expect(poorer.total - before.total).toBeCloseTo(poorer.profit - before.profit, 4);
  // Here the total falls by the loss and the hold does not make up for it, so the spendable part
  // shrinks too.
  expect(poorer.free).toBeLessThan(before.free - 100);
});

test('supplied USDC earns by the year, and comes back with its interest', () => {
  const { openTrader, read, venue, clock } = openDesk();
  const { act, address } = openTrader('ann');
  const lend = (operation: 'supply' | 'withdraw', amount: string | null) =>
    act({ type: 'borrowLend', operation, token: 0, amount });
  // The opening deposit lies on the perpetuals side, and supplying draws on spot, which is still
  // empty.
  expect(lend('supply', '100')).toEqual(refusedFor('Insufficient balance'));
  venue.setAccount(address, { spot: { USDC: '500' } }, clock.now);
  expect(lend('supply', '400')).toEqual(OK);
  // Setting the clock is enough, since interest is worked out from the elapsed time when it is
  // asked for. At 4.85% a year, 400 USDC earns 19.4.
  clock.now += 365 * 24 * HOUR_MS;
  const reserve = read('allBorrowLendReserveStates', {})[0]![1];
  const interest = 400 * Number(reserve.supplyYearlyRate);
  expect(read('borrowLendUserState', { user: address }).tokenToState).toEqual([
    [
      0,
      {
        supply: { basis: '400', value: String(400 + interest) },
        borrow: { basis: '0', value: '0' },
      },
    ],
  ]);
  // A null amount takes out everything, interest included: 100 left in spot plus 419.4 gives
  // 519.4.
  expect(lend('withdraw', null)).toEqual(OK);
  expect(Number(read('spotClearinghouseState', { user: address }).balances[0]!.total)).toBeCloseTo(
    500 + interest,
    4,
  );
});

test('a TWAP trades a slice every half minute until all is done', () => {
  const { openTrader, read, venue, wait } = openDesk();
  const { act, address } = openTrader('ann');
  const start = (s: string, m: number) =>
    act({ type: 'twapOrder', twap: { a: 0, b: true, s, r: false, m, t: false } });
  const refused = { response: { data: { status: { error: expect.any(String) } } } };
  // A refused TWAP reports its error inside `data.status`. Here 10 minutes would make 20 slices of
  // 0.00005 BTC, under 5 USDC each.
  expect(start('0.001', 10)).toMatchObject(refused);
  expect(start('0.01', 4)).toMatchObject(refused);
  // Shortens a TWAP minute to 10 seconds, so half a minute is 5 seconds on the test's clock.
  venue.setTwapMinuteMs(10_000);
  // 5 minutes make 10 slices, so 0.01 BTC is traded in portions of 0.001.
  expect(start('0.01', 5)).toMatchObject({
    response: { data: { status: { running: { twapId: 1 } } } },
  });
  wait(0);
  expect(read('userTwapSliceFills', { user: address })).toMatchObject([
    { twapId: 1, fill: { sz: '0.001', hash: 0 } },
  ]);
  // The first slice went at once, and the other nine follow 5 seconds apart, so the tenth falls on
  // second 45.
  for (let second = 0; second < 45; second++) wait(1_000);
  expect(read('twapHistory', { user: address })).toMatchObject([
    { status: { status: 'finished' }, state: { executedSz: '0.01' } },
    { status: { status: 'activated' }, time: Math.floor(START / 1_000) },
  ]);
});

test('an effect can be made to show late, or never, or without some fields', () => {
  // `effectFault` looks into this array whenever it is asked, so pushing to it or emptying it
  // switches faults on an open desk.
  const faults: string[] = [];
  const { openTrader, read, clock } = openDesk({
    effectFault: (effect) => {
      if (!faults.includes(effect)) return null;
      return effect === 'ledger' ? { delayMs: 5_000, omit: ['toPerp'] } : { drop: true };
    },
  });
  const { act, address } = openTrader('ann');
  const toSpot = () => {
    const transfer = { amount: '10', toPerp: false, nonce: clock.now + 1 };
    expect(act({ type: 'usdClassTransfer', ...CHAIN, ...transfer })).toEqual(OK);
  };
  // Leaves out the first row, the deposit that opened the account.
  const rows = () => read('userNonFundingLedgerUpdates', { user: address, startTime: 0 }).slice(1);
  const spot = () => read('spotClearinghouseState', { user: address }).balances[0]!.total;
  faults.push('ledger', 'spotBalance');
  toSpot();
  // The action was accepted, yet neither the row nor the new balance shows: one is late, the other
  // dropped.
  expect([rows(), spot()]).toEqual([[], '0']);
  clock.now += 5_000;
  expect(rows()).toMatchObject([{ delta: { type: 'accountClassTransfer', usdc: '10' } }]);
  expect(rows()[0]!.delta).not.toHaveProperty('toPerp');
  expect(spot()).toBe('0');
  // Without faults the next spot change also uncovers the dropped one, so the balance goes from 0
  // straight to 20.
  faults.length = 0;
  toSpot();
  expect([rows().length, spot()]).toEqual([2, '20']);
});
