import { beforeEach, expect, test, vi } from 'vitest';
import { buildOrderAction } from '@/signing/actions/orderActions';
import { VenueBadResponseError, VenueTimeoutError } from '../posting/venueErrors';
import { TPSL_UNCONFIRMED_WARNING } from './orderResult';
import { submitOrderReconciled } from './submitOrderReconciled';

const CLOID = `0x${'ab'.repeat(16)}`;
const order = { user: '0xaa', cloid: CLOID };
const terms = {
  assetIndex: 0,
  isBuy: true,
  price: '1',
  size: '1',
  reduceOnly: false,
  cloid: CLOID,
};
const signed = (more: object = {}) => ({
  action: buildOrderAction({ ...terms, ...more }),
  nonce: 5,
  signature: { r: '0x1', s: '0x2', v: 27 } as const,
  expiresAfter: 95,
});
const protectedOrder = signed({ tpsl: { sl: { triggerPx: '0.5', limitPx: '0.4' } } });
const conditional = signed({ trigger: { isMarket: true, triggerPx: '2', tpsl: 'sl' } });

const ok = (status: unknown) => ({
  status: 'ok',
  response: { type: 'order', data: { statuses: [status] } },
});
const RESTING = ok({ resting: { oid: 7 } });
const REPETITION = { status: 'err', response: 'Invalid nonce' };
const lost = new VenueTimeoutError();
const unknown = { status: 'unknownOid' };
const known = (status: string) => ({
  status: 'order',
  order: { status, order: { oid: 7, cloid: CLOID, origSz: '1', sz: '0' } },
});

const post = vi.fn();
const ask = vi.fn();
const wait = vi.fn();
const road = { post, ask, wait } as never;
beforeEach(() => [post, ask, wait].forEach((mock) => mock.mockReset()));

const UNVERIFIED = { name: 'OrderUnverifiedError' };
const submit = (bytes: ReturnType<typeof signed>, isSignedIn = () => true) =>
  submitOrderReconciled(bytes, order, isSignedIn, road);

/** Answers one after another; an error is a failed request. */
const inTurn = (mock: typeof post, answers: unknown[], wrap = (answer: unknown) => answer) =>
  answers.forEach((answer) =>
    answer instanceof Error
      ? mock.mockRejectedValueOnce(answer)
      : mock.mockResolvedValueOnce(wrap(answer)),
  );

test.each<[string, object, unknown[], unknown[], object]>([
  ['an answer is taken as it is', signed(), [RESTING], [], { status: 'resting', oid: 7 }],
  ['a refusal too', signed(), [ok({ error: 'Too many open orders' })], [], { status: 'error' }],
  ['a lost order is found', signed(), [lost], [known('open')], { status: 'resting', oid: 7 }],
  [
    'what is found says nothing of its protection',
    protectedOrder,
    [new VenueBadResponseError(502)],
    [known('filled')],
    { status: 'filled', warning: TPSL_UNCONFIRMED_WARNING },
  ],
  ['an order that never arrived goes out again', signed(), [lost, RESTING], [unknown], { oid: 7 }],
  [
    'the second answer is lost as well',
    signed(),
    [lost, lost],
    [unknown, known('filled')],
    { status: 'filled' },
  ],
  [
    'the second post is refused because the first had arrived',
    protectedOrder,
    [lost, REPETITION],
    [unknown, unknown, unknown, known('open')],
    { status: 'resting', warning: TPSL_UNCONFIRMED_WARNING },
  ],
  [
    'the HTTP client had sent the only post twice',
    signed(),
    [REPETITION],
    [known('filled')],
    { status: 'filled' },
  ],
  [
    'a conditional order is named by its status',
    conditional,
    [ok('waitingForTrigger')],
    [unknown, known('open')],
    { status: 'resting', armed: true, oid: 7 },
  ],
  [
    'a conditional order has fired meanwhile',
    conditional,
    [lost],
    [known('triggered')],
    { status: 'fired', child: { state: 'unknown' } },
  ],
])('%s', async (_, bytes, answers, reads, result) => {
  inTurn(post, answers);
  inTurn(ask, reads, (answer) => ({ answer, clockSample: null, observedAtMs: null }));
  expect(await submit(bytes as ReturnType<typeof signed>)).toMatchObject(result);
  expect(post).toHaveBeenCalledTimes(answers.length);
  expect(ask).toHaveBeenCalledTimes(reads.length);
  const { action, nonce, signature, expiresAfter } = bytes as ReturnType<typeof signed>;
  for (const call of post.mock.calls)
    expect(call).toEqual([action, nonce, signature, expiresAfter]);
});

test.each<[string, object, unknown[], unknown[]]>([
  ['it was lost twice and is unknown', signed(), [lost, lost], [unknown, unknown]],
  ['its status cannot be read', signed(), [lost], [new Error('info 429')]],
  ['its status is unclear', signed(), [lost], [known('paused')]],
  [
    'the repetition is refused and it stays unknown',
    signed(),
    [lost, ok({ error: 'Insufficient margin' })],
    [unknown, unknown, unknown, unknown, unknown],
  ],
  [
    'only a copy of it was answered, and the venue lists it late',
    signed(),
    [REPETITION],
    [unknown, unknown, unknown, unknown],
  ],
  [
    'a conditional order is accepted and cannot be found',
    conditional,
    [ok('waitingForTrigger')],
    [unknown, unknown, unknown, unknown],
  ],
])('an order stays open when %s', async (_, bytes, answers, reads) => {
  inTurn(post, answers);
  inTurn(ask, reads, (answer) => ({ answer, clockSample: null, observedAtMs: null }));
  await expect(submit(bytes as ReturnType<typeof signed>)).rejects.toMatchObject(UNVERIFIED);
  expect(post).toHaveBeenCalledTimes(answers.length);
  expect(ask).toHaveBeenCalledTimes(reads.length);
});

test.each([
  ['days behind', 3 * 86_400_000],
  ['days ahead', -3 * 86_400_000],
])('a phone whose date is %s reads the refusal', async (_, venueAheadMs) => {
  const now = 1_790_000_000_000;
  inTurn(post, [REPETITION]);
  ask.mockResolvedValue({
    answer: unknown,
    clockSample: null,
    observedAtMs: now + venueAheadMs,
  });
  const bytes = { ...signed(), nonce: now, expiresAfter: now + 90_000 };
  expect(await submit(bytes)).toEqual({ status: 'error', message: 'Invalid nonce' });
});

test('a lost order does not go out again once its user has signed out', async () => {
  inTurn(post, [lost]);
  inTurn(ask, [unknown], (answer) => ({ answer, clockSample: null, observedAtMs: null }));
  await expect(submit(signed(), () => false)).rejects.toMatchObject(UNVERIFIED);
  expect(post).toHaveBeenCalledTimes(1);
});

test('what fails before it is sent is no lost order', async () => {
  post.mockRejectedValueOnce(new Error('Execution disabled'));
  await expect(submit(signed())).rejects.toThrow('Execution disabled');
  expect(ask).not.toHaveBeenCalled();
});
