import { describe, expect, test } from 'vitest';
import { assertExecutionAllowed, resolveExecutionPosture } from '@/settings/posture';
import { en } from './en/tables';
import * as sentences from './sentences';
import { i18n, t } from './translator';
import { UserError, withTail, type UserErrorCode } from './userError';
import { userMessage } from './userMessage';

const read = (error: unknown) => userMessage(error, t, 'Something went wrong.');

describe('our own failures', () => {
  test.each([
    [new UserError('enterAmount', ''), 'Enter an amount.'],
    [new UserError('tpsl.invalidPrice', ''), 'Enter a valid trigger price.'],
    [
      new UserError('priceOffTick', '', { px: '1.23', tick: '0.1' }),
      "Price 1.23 isn't a multiple of the tick size (0.1).",
    ],
    [
      new UserError('priorOrderNotExecuted', '', { reason: 'Insufficient margin to place order.' }),
      'Your earlier order was not executed (Not enough margin) — tap again to place a new one.',
    ],
    [
      new UserError('priceMoved', '', undefined, 'Stop loss {{x}} was not set.'),
      'Price moved — tap again. Stop loss {{x}} was not set.',
    ],
    [
      withTail(new Error('Refused.'), sentences.IN_SPOT_SENTENCE),
      'Refused. Your USDC is in your Spot balance — move it to Perps from Assets.',
    ],
    [new UserError('newerCode' as UserErrorCode, 'Written {{as}} it is.'), 'Written {{as}} it is.'],
  ])('%#: %s', (error, message) => {
    expect(read(error)).toBe(message);
  });

  test('who has a build without the right settings reads of no setting', () => {
    const posture = resolveExecutionPosture({ HL_TESTNET: 'false' });
    let refusal: unknown;
    try {
      assertExecutionAllowed(posture.exchangeUrl, posture);
    } catch (error) {
      refusal = error;
    }
    expect(String(refusal)).toContain('ALLOW_MAINNET_EXECUTION');
    expect(read(refusal)).toBe(
      "This version of the app can't trade or move money. Nothing was sent.",
    );
  });

  test('every sentence that code recognises has its text', () => {
    for (const [sentence, key] of Object.entries(sentences.KNOWN_SENTENCES)) {
      expect(read(new Error(sentence))).toBe(t(`qel:${key}`));
      expect(i18n.exists(`qel:${key}`)).toBe(true);
      expect(read(`${sentence} `)).toBe(`${sentence} `);
    }
    expect(read(new Error(sentences.badResponseSentence('HTTP 502')))).toBe(
      t('qel:errors.venueTimeout'),
    );
    const what = 'order or setting change for this market';
    expect(userMessage(sentences.surfaceBusySentence(what), t, '', { venueReasons: false })).toBe(
      `Another ${what} is still being submitted — wait a moment and try again.`,
    );
  });
});

test('what leaves money in doubt is said in the language of the user', async () => {
  const errors = {
    cancelUnconfirmed: 'İptal doğrulanmadı.',
    stopsRefused: 'TP/SL kurulmadı: {{reason}}',
    stopsUnconfirmed: 'TP/SL doğrulanmadı.',
  };
  i18n.addResourceBundle('tr', 'qel', { errors });
  await i18n.changeLanguage('tr');
  expect([
    read(en.qel.errors.cancelUnconfirmed),
    read(sentences.stopsRefusedSentence('Too late.')),
    read(new UserError('enterAmount', '', undefined, en.qel.errors.stopsUnconfirmed)),
  ]).toEqual([
    errors.cancelUnconfirmed,
    'TP/SL kurulmadı: Too late.',
    `Enter an amount. ${errors.stopsUnconfirmed}`,
  ]);
  await i18n.changeLanguage('en');
});

test.each([
  ['insufficient margin', 'Not enough margin. Lower the size or add funds.'],
  [sentences.VENUE_TIMEOUT_SENTENCE, t('qel:errors.venueTimeout')],
])('%s: the margin that was moved before is told too', (message, text) => {
  expect(read(Object.assign(new Error(message), { marginMovedUsdc: 12.5 }))).toBe(
    `${text}\n12.50 USDC was moved to this market's account and stays there as margin.`,
  );
});

const refused = (message: string, fields: object) => Object.assign(new Error(message), fields);
const reported = (status: string, partial: sentences.PartialFill | null = null) =>
  sentences.orderReportSentence({ status, partial });

describe("the venue's refusals", () => {
  test.each([
    ['Order must have minimum value of $10.', 'Below the minimum order value. Increase the size.'],
    [
      'Post only order would have immediately matched, bbo was 99.5@99.6.',
      'Post-only price would cross the book. Move the price away from the market, or use a market order.',
    ],
    [
      'Too many open orders, insufficient margin',
      'Not enough margin. Lower the size or add funds.',
    ],
    ['Order has zero size.', 'Size not on the lot size. Adjust the size to the lot size.'],
    ['Invalid TP/SL price.', 'Trigger price on the wrong side of the mark price'],
    [
      'Order would exceed max position.',
      'Maximum position size reached. Lower the size or the leverage.',
    ],
    ['MUST DEPOSIT before performing actions. Insufficient margin.', 'Deposit funds first.'],
    ['Builder fee has not been approved.', en.qel.approval.feeNotApproved],
    ['Too many extra agents.', en.qel.errors.tooManyKeys],
    ['Something new', 'Something new'],
    [
      refused('?', { venueStatus: 'Perp Margin\tRejected' }),
      'Not enough margin. Lower the size or add funds.',
    ],
    [
      refused('insufficient margin', { venueStatus: 'reduceOnlyCanceled' }),
      'Reduce-only: nothing left to reduce',
    ],
    [
      refused('insufficient margin', { partial: { filledSz: '1', origSz: 3 } }),
      'Not enough margin. Lower the size or add funds.',
    ],
    [
      refused('insufficient margin', { partial: { filledSz: '1', origSz: '3' } }),
      'Partly filled: 1 of 3. The rest did not fill (Not enough margin). Check your position.',
    ],
    [reported('canceled'), reported('canceled')],
    [
      reported('canceled', { filledSz: '0.5', origSz: '2' }),
      'Partly filled: 0.5 of 2. The rest did not fill. Check your position.',
    ],
    [
      reported('iocCancelRejected', { filledSz: '1', origSz: '3' }),
      'Partly filled: 1 of 3. The rest did not fill (Nothing to fill at that price). Check your position.',
    ],
  ])('%s', (failure, message) => {
    expect(read(failure)).toBe(message);
  });

  test('stay as they are where a caller wants them so', () => {
    const text = 'Must deposit before performing actions';
    expect(userMessage(text, t, '', { venueReasons: false })).toBe(text);
  });
});

test('what says nothing reads as the fallback', () => {
  for (const nothing of [undefined, null, 7, {}, { message: 'x' }, '', new Error('')]) {
    expect(read(nothing)).toBe('Something went wrong.');
  }
  expect(userMessage(null, t)).toBe('');
});
