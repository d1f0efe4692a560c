import { expect, test } from 'vitest';
import type { Translate } from '@/i18n/keys';
import { orderStatusWord, statusReasonKey } from './orderWords';

const t = ((key: string) => key.replace('qel:trades.', '')) as Translate;

test.each([
  ['filled', 'filled', null],
  ['marginCanceled', 'canceled', 'marginCanceled'],
  ['scheduledCancel', 'canceled', 'scheduledCancel'],
  ['iocCancelRejected', 'canceled', 'iocCancelRejected'],
  ['perpMarginRejected', 'rejected', 'perpMarginRejected'],
  ['somethingRejected', 'rejected', null],
  ['expired', 'Expired', null],
])('%s reads %s', (status, word, reason) => {
  expect(orderStatusWord(status, t)).toBe(word);
  expect(statusReasonKey(status)).toBe(reason && `qel:trades.reasons.${reason}`);
});
