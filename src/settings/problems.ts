import { isAuthMisconfigured } from './auth';
import type { SettingName, SettingValues } from './values';

const ADDRESS = /^\s*0x[0-9a-fA-F]{40}\s*$/;

/**
 * What is missing or wrong in this build's settings, a sentence each, named as the builder
 * knows them. The app starts all the same: whatever needs the setting refuses by itself.
 */
export function settingProblems(settings: SettingValues): string[] {
  const sandbox = settings.SANDBOX === '1';
  const mainnet = settings.HL_TESTNET === 'false';
  const needed: [SettingName, missing: boolean][] = [
    ['API_BASE_URL', !settings.API_BASE_URL],
    ['HL_INFO_URL', !sandbox && !settings.HL_INFO_URL],
    [
      mainnet ? 'HL_MAINNET_API' : 'HL_TESTNET_API',
      !sandbox && !(mainnet ? settings.HL_MAINNET_API : settings.HL_TESTNET_API),
    ],
  ];
  const problems = needed
    .filter(([, missing]) => missing)
    .map(([name]) => `${name} is missing: what it names cannot be reached.`);
  if (settings.HL_TESTNET !== 'true' && settings.HL_TESTNET !== 'false') {
    problems.push('HL_TESTNET must be exactly "true" or "false": nothing is signed or sent.');
  }
  if (mainnet && !ADDRESS.test(settings.BUILDER_ADDRESS ?? '')) {
    problems.push('BUILDER_ADDRESS is missing or no address: no order is sent.');
  }
  if (isAuthMisconfigured(settings, sandbox)) {
    problems.push('AUTH_MODE or PRIVY_APP_ID is missing or wrong: nobody can sign in.');
  }
  return problems;
}
