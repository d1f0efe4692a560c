/*
 * Checks the pure steps that turn one ticket into the next: seeding a price, typing, switching
 * type, and taking over what the host has changed. Each test builds a ticket from the shared
 * constants, feeds it through one or more of these steps and looks at the fields that result. The
 * constants can be shared because the steps return a new object, or the same one when nothing
 * changes, and do not write to the ticket they get. Several tests rely on the ticket keeping the
 * last host inputs in itself, as changes are found by comparing with those.
 */
import { expect, test } from 'vitest';
import {
  newTicket,
  withBboSwitched,
  withHostInputs,
  withReduceOnlySwitched,
  withSeed,
  withType,
  withTypedPrice,
  type HostInputs,
  type TicketState,
} from './ticketState';

/**
 * No picks and a nonce of 0, so a test makes a host event by spreading this and changing one
 * field.
 */
const host: HostInputs = { coin: 'BTC', unit: 'usdc', resetNonce: 0 };
const fresh = newTicket(host);
const limit = withType(fresh, 'Limit');
const live = (lastPrice: number, isFresh = true) => ({ lastPrice, isFresh });
/**
 * The nonce tells one pick from the next; the text alone does not count.
 */
const picked = (text: string, nonce = 1) => ({ text, nonce });

test('a new ticket is a market order', () => {
  expect(fresh.type).toBe('Market');
});

test.each([
  [97123.4, '97123'],
  [0.123456, '0.12346'],
])('a last price of %d seeds the price box with %s', (price, text) => {
  // The price is not fresh here, yet it is taken, because the box is still empty.
  expect(withSeed(limit, live(price, false)).price).toBe(text);
});

test('a price is seeded once, and one that was typed stays until the type changes', () => {
  const seeded = withSeed(limit, live(100));
  // Checked by identity: once seeded, isSeedDue is false and withSeed hands back the ticket it was
  // given.
  expect(withSeed(seeded, live(200))).toBe(seeded);
  const typed = withTypedPrice(seeded, '90');
  expect(withSeed(typed, live(200)).price).toBe('90');

  // Leaving Limit and coming back makes a seed due again but keeps the 90 in the box. A price that
  // is not fresh must not replace it, a fresh 200 does, and a focused box is left alone.
  const back = withType(withType(typed, 'Market'), 'Limit');
  expect(withSeed(back, live(200, false)).price).toBe('90');
  expect(withSeed(back, live(200)).price).toBe('200.00');
  expect(withSeed({ ...back, isPriceFocused: true }, live(200)).price).toBe('90');
});

test('a price from the book makes a limit order, or the limit of a conditional one', () => {
  const tapped = { ...host, pickedPrice: picked('95') };
  const onBbo = withBboSwitched(limit);
  expect(withHostInputs(onBbo, tapped)).toMatchObject({ type: 'Limit', price: '95', bboOn: false });
  const market = withHostInputs(fresh, tapped);
  // The switch to Limit makes a seed due, and the pick must then cancel that, or the live 100
  // would overwrite the 95.
  expect(withSeed(market, live(100))).toMatchObject({ type: 'Limit', price: '95' });
  const conditional = { ...withType(fresh, 'Conditional'), exec: 'market' } as const;
  expect(withHostInputs(conditional, tapped)).toMatchObject({
    type: 'Conditional',
    condLimit: '95',
    exec: 'limit',
  });
});

test('the same price counts once, and again when it is picked again', () => {
  const once = withHostInputs(fresh, { ...host, pickedPrice: picked('95') });
  const retyped = withTypedPrice(once, '1');
  // The pick is a new object with the old nonce 1, so it gets past the quick comparison and is
  // then ignored; nonce 2 is taken.
  expect(withHostInputs(retyped, { ...host, pickedPrice: picked('95') }).price).toBe('1');
  expect(withHostInputs(retyped, { ...host, pickedPrice: picked('95', 2) }).price).toBe('95');
});

test('another market empties the boxes, and then takes what came in with it', () => {
  const used: TicketState = { ...limit, price: '9', amount: '5', tpslOn: true, tp: '7', stop: '8' };
  const moved = withHostInputs(used, {
    ...host,
    coin: 'ETH',
    pickedPrice: picked('3000'),
    pickedAmount: picked('50'),
  });
  // The boxes are emptied before the picks are applied; in the other order 3000 and 50 would be
  // lost. The tpslOn switch is no box and survives.
  expect(moved).toMatchObject({ price: '3000', amount: '50', tpslOn: true, tp: '', stop: '' });
});

test('after a placement its amount goes, and an amount changed since then stays', () => {
  const placed = { ...host, resetNonce: 1 };
  const sent = { ...fresh, amount: '100', builtAmount: '100' };
  expect(withHostInputs(sent, placed).amount).toBe('');
  // The order was built with 100 and the box now says 200, so the text belongs to the next order.
  expect(withHostInputs({ ...sent, amount: '200' }, placed).amount).toBe('200');
});

test('an order that is found after a look at a ladder takes its amount with it', () => {
  const placed = { ...host, resetNonce: 1 };
  // The scaled entries are compared by identity, so builtScaled has to be the very object the
  // ticket holds.
  const sent = { ...fresh, amount: '100', builtAmount: '100', builtScaled: fresh.scaled };
  expect(withHostInputs(sent, placed).amount).toBe('');
  // With no built amount but a built ladder, the amount in the box was never sent and stays.
  const onlyLadder = { ...sent, builtAmount: null };
  expect(withHostInputs(onlyLadder, placed).amount).toBe('100');
});

test('an amount goes when it would come to mean something else', () => {
  const entered = { ...fresh, amount: '100' };
  expect(withHostInputs(entered, { ...host, unit: 'coin' }).amount).toBe('');
  expect(withReduceOnlySwitched(entered).amount).toBe('');
});

test('the tapped button is forgotten once the host is done', () => {
  // It takes busy going from true to false to clear the side; becoming busy leaves it.
  const tapped = withHostInputs({ ...fresh, tapped: 'long' }, { ...host, busy: true });
  expect(tapped.tapped).toBe('long');
  expect(withHostInputs(tapped, { ...host, busy: false }).tapped).toBeNull();
});

test('a ticket to which nothing happened is the same ticket', () => {
  // The host is a copy, so this holds because the inputs are compared field by field.
  expect(withHostInputs(fresh, { ...host })).toBe(fresh);
});
