import { expect, test } from 'vitest';
import {
  assertExecutionAllowed,
  assertSigningAllowed,
  ExecutionDeniedError,
  resolveExecutionPosture,
} from './posture';

test.each([
  [{}, 'testnet', false, 'HL_TESTNET must be exactly "true" or "false" (got unset).'],
  [{ HL_TESTNET: 'TRUE' }, 'testnet', false, '(got "TRUE").'],
  [{ HL_TESTNET: 'true' }, 'testnet', true, 'Testnet execution enabled'],
  [{ HL_TESTNET: 'true', MAINNET_READONLY: 'true' }, 'testnet', false, 'read-only'],
  [{ HL_TESTNET: 'false' }, 'mainnet', false, 'ALLOW_MAINNET_EXECUTION is not "true"'],
  [{ HL_TESTNET: 'false', ALLOW_MAINNET_EXECUTION: '1' }, 'mainnet', false, 'is not "true"'],
  [{ HL_TESTNET: 'false', ALLOW_MAINNET_EXECUTION: 'true' }, 'mainnet', true, 'MAINNET execution'],
  [
    { HL_TESTNET: 'false', ALLOW_MAINNET_EXECUTION: 'true', MAINNET_READONLY: 'true' },
    'mainnet',
    false,
    'read-only',
  ],
])('%o trades on %s: %s', (settings, network, allowed, reason) => {
  const posture = resolveExecutionPosture(settings);
  expect(posture).toMatchObject({ network, executionAllowed: allowed });
  expect(posture.reason).toContain(reason);
  expect(posture.requiresBuilderPin).toBe(network === 'mainnet' && allowed);
});

test('a build that may not execute refuses by naming its setting, before anything else', () => {
  const refused = resolveExecutionPosture({});
  expect(() => assertExecutionAllowed('https://elsewhere/exchange', refused)).toThrow('HL_TESTNET');
  expect(() => assertSigningAllowed('withdraw3', refused)).toThrow(
    'Refusing to sign withdraw3: Execution disabled',
  );
});

test('only the exact endpoint is posted to', () => {
  const posture = resolveExecutionPosture({ HL_TESTNET: 'true' });
  expect(() => assertExecutionAllowed(posture.exchangeUrl, posture)).not.toThrow();
  expect(() => assertExecutionAllowed(`${posture.exchangeUrl}/`, posture)).toThrow(
    ExecutionDeniedError,
  );
});
