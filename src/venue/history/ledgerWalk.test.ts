import { expect, test } from 'vitest';
import { failing, openFakeAccount } from '../testing/fakeAccount';
import { stopClock } from '../testing/fakeTime';
import type { LedgerUpdate } from './ledger';

const USER = '0xabc';
const PAGE = 500;

stopClock();

const row = (time: number, fields: Partial<LedgerUpdate> = {}): LedgerUpdate => ({
  time,
  hash: `0x${time}`,
  delta: { type: 'deposit', usdc: '5' },
  ...fields,
});

/** As the venue does it: the oldest rows from a time on. */
const pagesOf =
  (ledger: readonly { time: number }[]) =>
  ({ startTime }: { startTime: number }) =>
    Response.json(ledger.filter(({ time }) => time >= startTime).slice(0, PAGE), {
      headers: { Date: `after ${startTime}` },
    });

function walk(answer: unknown) {
  const { account, asks } = openFakeAccount({ userNonFundingLedgerUpdates: answer });
  return account
    .walkLedgerUpdates(USER, 1)
    .then((result) => ({ ...result, pages: asks('userNonFundingLedgerUpdates') }));
}

test('a ledger of 1,200 rows is read whole, in order and without repeats', async () => {
  const ledger = Array.from({ length: 1200 }, (_, index) => row(1 + Math.floor(index / 3)));
  expect(await walk(pagesOf(ledger))).toEqual({
    rows: ledger,
    complete: true,
    dateHeader: 'after 1',
    pages: 3,
  });
});

test('rows of one transaction are all kept, wherever a page ends', async () => {
  const before = Array.from({ length: PAGE - 1 }, (_, index) => row(index + 1));
  const sent = row(PAGE, { delta: { type: 'send', amount: '20' } });
  const charge = row(PAGE, { delta: { type: 'accountActivationGas', amount: '1' } });
  for (const ledger of [
    [...before, sent, charge],
    [...before, charge, sent, sent],
    [...before.slice(1), sent, charge],
  ]) {
    expect((await walk(pagesOf(ledger))).rows).toEqual(ledger);
  }
});

test('of eight coins that are paid in one moment no payment is lost between two pages', async () => {
  const ledger = Array.from({ length: 1200 }, (_, index) => ({
    time: 1 + Math.floor(index / 8),
    hash: '0x0',
    delta: {
      type: 'funding',
      coin: `COIN${index % 8}`,
      usdc: '-0.1',
      szi: '1',
      fundingRate: '0.0001',
    },
  }));
  const { account } = openFakeAccount({ userFunding: pagesOf(ledger) });
  expect(await account.walkUserFunding(USER, 1)).toMatchObject({ rows: ledger, complete: true });
  const cut = await account.walkUserFunding(USER, 1, { maxPages: 1 });
  expect(cut).toMatchObject({ rows: ledger.slice(0, PAGE), complete: false });
});

test('a moment that fills a page cannot be passed', async () => {
  const ledger = Array.from({ length: PAGE + 1 }, () => row(1));
  expect(await walk(pagesOf(ledger))).toMatchObject({ complete: false, pages: 1 });
});

test('a page that fails or cannot be read voids the walk', async () => {
  await expect(walk(failing(503))).rejects.toThrow('account info 503');
  const broken = [row(1), row(2, { delta: { type: 'deposit', usdc: 5 as never } })];
  await expect(walk(broken)).rejects.toThrow('userNonFundingLedgerUpdates: unrecognized answer');
});
