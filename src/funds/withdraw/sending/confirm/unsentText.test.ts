import { expect, test } from 'vitest';
import { ExternalSignAbortedError } from '@/auth/externalWallet/externalSignRequests';
import { t } from '@/i18n/translator';
import { unsentText } from './unsentText';

test.each([
  ['a passkey question that was closed', new Error('Cancelled by the user'), ''],
  [
    'a refusal in the wallet app',
    new ExternalSignAbortedError('refused'),
    'Cancelled in your wallet app. Nothing was sent.',
  ],
])('after %s the user reads "%s"', (_, error, text) => {
  expect(unsentText(error, t, false)).toBe(text);
});
