/*
 * Puts signed requests to a venue and checks whom they are taken for and what comes back. Each
 * test opens its own desk, and many change the request after signing to see how the venue notices.
 * A body of the wrong shape gets 422 and a text; a well-formed one whose signature no longer fits
 * is put down to some unknown signer; one that is understood but refused gets the status err.
 * Nonces follow the desk's clock, which is advanced by hand where a fresh one is needed.
 */
import type { ExchangeRequest } from '@contract/venue';
import { secp256k1 } from '@noble/curves/secp256k1.js';
import { expect, test } from 'vitest';
import { addressOf, derivedKey } from '../../keys';
import { BUILDER, CHAIN, leg, openDesk } from '../testDesk';
import { signRequest } from './signer';

const DAY_MS = 86_400_000;
const LEVERAGE = { type: 'updateLeverage', asset: 0, isCross: true, leverage: 7 } as const;
const ORDER = { type: 'order', orders: [leg()], grouping: 'na' } as const;
const MAINNET = { hyperliquidChain: 'Mainnet', signatureChainId: '0xa4b1' } as const;
/**
 * The nonce is added where it is used, because it is part of the signed document.
 */
const TRANSFER = { type: 'usdClassTransfer', ...CHAIN, amount: '1', toPerp: false } as const;

test('the same bytes are executed once', () => {
  const { venue, clock, openTrader, read } = openDesk();
  const { key, address } = openTrader('ann');
  const request = signRequest({ ...ORDER, orders: [leg()] }, clock.now, key, 'testnet');
  expect(venue.exchange(request, clock.now)).toMatchObject({
    signer: address,
    account: address,
    body: { status: 'ok' },
  });
  // A later clock does not help: the nonce is remembered, and the single fill below shows that
  // nothing ran twice.
  expect(venue.exchange(request, clock.now + 1).body).toEqual({
    status: 'err',
    response: 'Invalid nonce',
  });
  expect(read('userFills', { user: address })).toHaveLength(1);
});

test('an action whose every leg was refused has used up its nonce', () => {
  const { venue, clock, openTrader } = openDesk();
  const { key } = openTrader('ann');
  const orders = [leg({ s: '0' })];
  const request = signRequest({ type: 'order', orders, grouping: 'na' }, clock.now, key, 'testnet');
  // The outer status is ok although the leg of size 0 was refused, and that is enough to use up
  // the nonce.
  expect(venue.exchange(request, clock.now).body).toMatchObject({ status: 'ok' });
  expect(venue.exchange(request, clock.now).body).toMatchObject({ response: 'Invalid nonce' });
});

// No field of a request says who signed it: the signer is recovered from the signature and what it
// covers. A changed request therefore yields another address, not a complaint about the signature.
test.each<[string, (request: ExchangeRequest) => unknown]>([
  ['another size', (r) => ({ ...r, action: { ...ORDER, orders: [leg({ s: '0.02' })] } })],
  ['another nonce', (r) => ({ ...r, nonce: r.nonce + 1 })],
  ['an added expiry', (r) => ({ ...r, expiresAfter: r.nonce + 90_000 })],
  [
    'the other recovery id',
    (r) => ({ ...r, signature: { ...r.signature, v: 55 - r.signature.v } }),
  ],
  [
    'the twin of the signature',
    ({ signature: { r, s, v }, ...rest }) => {
      // With s replaced by the group order less s, and v turned from 27 to 28 or back by 55 - v,
      // the curve's arithmetic recovers the same key. The venue needs a rule of its own to keep
      // this twin from counting as ann's.
      const twin = `0x${(secp256k1.Point.Fn.ORDER - BigInt(s)).toString(16)}`;
      return { ...rest, signature: { r, s: twin, v: 55 - v } };
    },
  ],
])('%s gives a signer whom nobody knows', (_, change) => {
  const { venue, clock, openTrader } = openDesk();
  const { key, address } = openTrader('ann');
  const request = signRequest({ ...ORDER, orders: [leg()] }, clock.now, key, 'testnet');
  const { body, signer } = venue.exchange(change(request), clock.now);
  expect(signer).not.toBe(address);
  expect(body).toEqual({
    status: 'err',
    response: `User or API Wallet ${signer} does not exist.`,
  });
});

test('an action is read in its own key order and its shortest decimals, however it was signed', () => {
  const { venue, clock, openTrader } = openDesk();
  const { key, address } = openTrader('ann');
  // Signs one object and sends another, under a fresh nonce, and tells whether the venue still
  // recovers ann.
  const send = (signed: object, sent: object = signed) => {
    const request = signRequest(signed as typeof LEVERAGE, ++clock.now, key, 'testnet');
    return venue.exchange({ ...request, action: sent }, clock.now).signer === address;
  };
  // Putting asset first changes nothing but the key order. The venue hashes in the order of its
  // shapes, so a shuffled body passes while a signature over the shuffled form does not.
  const { asset, ...rest } = LEVERAGE;
  expect(send(LEVERAGE, { asset, ...rest })).toBe(true);
  expect(send({ asset, ...rest })).toBe(false);
  // The venue hashes 98000 for 98000.0: the longer text may be sent, but not signed.
  expect(send({ ...ORDER, orders: [leg({ p: '98000.0' })] })).toBe(false);
  expect(send({ ...ORDER, orders: [leg()] }, { ...ORDER, orders: [leg({ p: '98000.0' })] })).toBe(
    true,
  );
});

// Nonces may lie from two days back to one day ahead, and an expiry equal to now still holds. Age
// and expiry are milliseconds added to the clock; a refusal of null means that the action is
// carried out.
test.each([
  ['two days and a second old', -2 * DAY_MS - 1_000, undefined, 'Invalid nonce'],
  ['almost two days old', -2 * DAY_MS + 1_000, undefined, null],
  ['a day and a second ahead', DAY_MS + 1_000, undefined, 'Invalid nonce'],
  ['expired', 0, -1, 'Request expired'],
  ['about to expire', 0, 0, null],
])('a nonce that is %s', (_, age, expiry, refusal) => {
  const { venue, clock, openTrader } = openDesk();
  const { key } = openTrader('ann');
  const expiresAfter = expiry === undefined ? undefined : clock.now + expiry;
  const request = signRequest(LEVERAGE, clock.now + age, key, 'testnet', expiresAfter);
  expect(venue.exchange(request, clock.now).body).toEqual(
    refusal
      ? { status: 'err', response: refusal }
      : { status: 'ok', response: { type: 'default' } },
  );
});

// The changes come after signing, yet no unknown signer is reported: the shape is checked first,
// and the answer is a bare text instead of a status.
test.each<[string, (request: ExchangeRequest) => unknown]>([
  ['no body', () => null],
  ['a list', () => []],
  ['an unknown action', (r) => ({ ...r, action: { type: 'scheduleCancel' } })],
  ['a key of no meaning', (r) => ({ ...r, vaultAddress: null })],
  ['a number for a text', (r) => ({ ...r, action: { ...LEVERAGE, leverage: '7' } })],
  ['a key too many in the action', (r) => ({ ...r, action: { ...LEVERAGE, note: '' } })],
  ['a null for an absent key', (r) => ({ ...r, expiresAfter: null })],
  [
    'an expiry beside a document, which says nothing of it',
    (r) => ({ ...r, action: { ...TRANSFER, nonce: r.nonce }, expiresAfter: r.nonce }),
  ],
  [
    'less than a millionth of a USDC',
    (r) => ({ ...r, action: { ...TRANSFER, nonce: r.nonce, amount: '1.0000001' } }),
  ],
  ['an exponent', (r) => ({ ...r, action: { ...ORDER, orders: [leg({ s: '1e-2' })] } })],
])('%s is no request', (_, change) => {
  const { venue, clock, openTrader } = openDesk();
  const request = signRequest(LEVERAGE, clock.now, openTrader('ann').key, 'testnet');
  const { httpStatus, body } = venue.exchange(change(request), clock.now);
  expect([httpStatus, typeof body]).toEqual([422, 'string']);
});

test('an agent trades for its master until it expires, and signs no documents', () => {
  const { venue, clock, openTrader, read } = openDesk();
  const { address, act } = openTrader('ann');
  const agent = derivedKey('agent');
  const order = () => {
    const action = { ...ORDER, orders: [leg()] };
    return venue.exchange(signRequest(action, ++clock.now, agent, 'testnet'), clock.now);
  };
  // Before the approval the agent is a signer without an account.
  expect(order().account).toBeNull();
  const approval = { agentAddress: addressOf(agent), agentName: 'vorlo', nonce: clock.now + 1 };
  expect(act({ type: 'approveAgent', ...CHAIN, ...approval }).status).toBe('ok');
  expect(read('extraAgents', { user: address })).toMatchObject([{ name: 'vorlo' }]);
  expect(order()).toMatchObject({ account: address, body: { status: 'ok' } });

  // For a document the agent does not stand for its master: it is answered as someone who has
  // deposited nothing.
  const nonce = ++clock.now;
  const signed = signRequest({ ...TRANSFER, nonce }, nonce, agent, 'testnet');
  expect(venue.exchange(signed, clock.now).body).toEqual({
    status: 'err',
    response: 'Must deposit before performing actions.',
  });

  // The next order is signed at the new time, so its nonce is fresh and the refusal comes from the
  // approval having run out.
  clock.now += 200 * DAY_MS;
  expect(order().body).toMatchObject({ status: 'err' });
});

// In the first case signature and body agree and only the venue's network differs; in the second
// the body is no longer what was signed. Neither may leave a builder fee behind.
test.each<[string, object, object]>([
  ['signed for the other network', MAINNET, MAINNET],
  ['sent with the name of the other network', CHAIN, { hyperliquidChain: 'Mainnet' }],
])('a document %s is a stranger’s', (_, signed, sent) => {
  const { venue, clock, openTrader } = openDesk();
  const { key, address } = openTrader('ann');
  const terms = { maxFeeRate: '0.06%', builder: BUILDER, nonce: clock.now } as const;
  const action = { type: 'approveBuilderFee', ...CHAIN, ...signed, ...terms } as const;
  const request = signRequest(action, clock.now, key, 'testnet');
  const reply = venue.exchange({ ...request, action: { ...action, ...sent } }, clock.now);
  expect(reply.account).toBeNull();
  expect(venue.builderFee(address, BUILDER)).toBeNull();
});

test('a document counts with its own nonce, and for its own user', () => {
  const { venue, clock, openTrader, read } = openDesk();
  const { key, address, act } = openTrader('ann');
  // The document says clock.now and the request around it one more; the two have to be equal.
  const request = signRequest({ ...TRANSFER, nonce: clock.now }, clock.now + 1, key, 'testnet');
  expect(venue.exchange(request, clock.now).body).toMatchObject({ response: 'Invalid nonce' });
  const unify = { type: 'userSetAbstraction', ...CHAIN, abstraction: 'unifiedAccount' } as const;
  // Ann's own signature does not let her change another user's setting, and hers stays as it was.
  expect(act({ ...unify, user: BUILDER, nonce: clock.now + 1 }).status).toBe('err');
  expect(read('userAbstraction', { user: address })).toBe('default');
  expect(act({ ...unify, user: address, nonce: clock.now + 1 }).status).toBe('ok');
});

test('the explorer lists refused actions too', () => {
  const { venue, clock, openTrader } = openDesk();
  const { address, act } = openTrader('ann');
  // Refused, as ann holds no isolated position in asset 0.
  act({ type: 'updateIsolatedMargin', asset: 0, isBuy: true, ntli: 5_000_000 });
  act(LEVERAGE);
  const { body } = venue.explorer({ type: 'userDetails', user: address }, clock.now);
  // Newest first: the leverage change was sent second.
  expect(body).toMatchObject({
    type: 'userDetails',
    txs: [
      { error: null, action: { type: 'updateLeverage' } },
      {
        error: expect.stringContaining('isolated'),
        action: { type: 'updateIsolatedMargin', asset: 0 },
      },
    ],
  });
});
