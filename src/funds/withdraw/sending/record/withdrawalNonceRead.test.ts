import { expect, test, vi } from 'vitest';
import { venueWithdrawalNonceRead } from './withdrawalNonceRead';

const NONCE = 1_790_000_000_000;
const USER = `0x${'ab'.repeat(20)}`;

const row = (time: number, delta: object) => ({ time, hash: '0x1', delta });
const deposit = (time = NONCE) => row(time, { type: 'deposit', usdc: '5' });
const withdrawal = (nonce: number) =>
  row(NONCE + 1, { type: 'withdraw', usdc: '9', fee: '1', nonce });
const send = (nonce: unknown) =>
  row(NONCE, { type: 'send', token: 'USDC', amount: '5', destination: USER, nonce });

const pageOf = (rows: object[], count = 500) => [
  ...Array.from({ length: count - rows.length }, (_, i) => deposit(NONCE - 80_000_000 + i)),
  ...rows,
];

/** Each page is the next answer of the venue; the last is given again and again. */
function read(...pages: unknown[]) {
  const ask = vi.fn(async (request: Readonly<Record<string, unknown>>) => {
    void request;
    const answer = pages.length > 1 ? pages.shift() : pages[0];
    return { answer, clockSample: null, observedAtMs: NONCE + 5000 };
  });
  const result = venueWithdrawalNonceRead(USER, NONCE, { ask });
  return { result, ask };
}

const FOUND = { found: true, provenAbsent: false, observedVenueMs: NONCE + 5000 };
const ABSENT = { found: false, provenAbsent: true };
const UNPROVEN = { found: false, provenAbsent: false };

test.each([
  ['a ledger without it', [[deposit()]], ABSENT],
  ['an empty ledger', [[]], ABSENT],
  ['its row', [[deposit(), withdrawal(NONCE)]], FOUND],
  ['its row with the nonce in microseconds', [[withdrawal(NONCE * 1000)]], FOUND],
  ['the row of another one', [[withdrawal(NONCE - 1)]], ABSENT],
  ['a send without a nonce', [[send(null), send(undefined)]], ABSENT],
  ['a row of a new kind beside it', [[row(NONCE, { type: 'new' }), withdrawal(NONCE)]], FOUND],
  ['a row of a new kind alone', [[row(NONCE, { type: 'new' })]], ABSENT],
  ['a second page that has it', [pageOf([deposit()]), [withdrawal(NONCE)]], FOUND],
  ['pages without an end', [pageOf([deposit()])], UNPROVEN],
])('%s is evidence', async (_, pages, outcome) => {
  expect(await read(...pages).result).toMatchObject(outcome);
});

test('a page begins with the last moment of the one before', async () => {
  const { result, ask } = read(pageOf([deposit(NONCE)]), []);
  await result;
  expect(ask.mock.calls.map(([{ startTime }]) => startTime)).toEqual([NONCE - 90_000_000, NONCE]);
});

test.each([
  [{}, 'unrecognized ledger response shape'],
  [[row(NONCE, { type: 'new', nonce: NONCE })], 'nonce-bearing new ledger row'],
  [[deposit(NONCE / 1000)], 'malformed ledger row'],
  [[row(NONCE, { type: 'withdraw', usdc: '9', fee: '1' })], 'malformed withdraw ledger row'],
  [[send(NONCE)], 'nonce-bearing send ledger row'],
  [[send('7')], 'nonce-bearing send ledger row'],
])('a ledger with %j proves nothing', async (page, why) => {
  await expect(read(page).result).rejects.toThrow(why);
});
