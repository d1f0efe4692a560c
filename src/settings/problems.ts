import { isAuthMisconfigured } from './auth';
import type { SettingName, SettingValues } from './values';

/** Paths are put behind an origin: one with a path of its own, or a "/" at its end, leads nowhere. */
const ORIGIN = /^https?:\/\/[^\s/?#]+$/;
const ADDRESS = /^\s*0x[0-9a-fA-F]{40}\s*$/;
const PROJECT_ID = /^\s*[0-9a-f]{32}\s*$/i;
const INFO_URL = /^https?:\/\/[^\s/?#]+\/info$/;
const DOMAIN = /^[^\s/:?#]+$/;

/**
 * What is missing or wrong in this build's settings, a sentence each, named as the builder
 * knows them. The app starts all the same: whatever needs the setting refuses by itself.
 */
export function settingProblems(settings: SettingValues): string[] {
  const isSandbox = settings.SANDBOX === '1';
  const network = settings.HL_TESTNET === 'false' ? 'HL_MAINNET' : 'HL_TESTNET';
  const addresses: [SettingName, RegExp][] = [['API_BASE_URL', ORIGIN]];
  if (!isSandbox) {
    addresses.push(
      ['HL_INFO_URL', INFO_URL],
      [`${network}_API`, ORIGIN],
      [`${network}_EXPLORER`, ORIGIN],
      [`${network}_WEB`, ORIGIN],
      ['ARBITRUM_EXPLORER', ORIGIN],
      ['APP_SHARE_URL', ORIGIN],
    );
  }
  const problems = addresses
    .filter(([name, form]) => !form.test(settings[name] ?? ''))
    .map(([name]) => `${name} is missing or wrong: what it names cannot be reached.`);

  if (!isYesOrNo(settings.HL_TESTNET)) {
    problems.push('HL_TESTNET must be exactly "true" or "false": nothing is signed or sent.');
  }
  for (const name of ['ALLOW_MAINNET_EXECUTION', 'MAINNET_READONLY'] as const) {
    if (settings[name] && !isYesOrNo(settings[name])) {
      problems.push(`${name} must be exactly "true" or "false": it counts as missing.`);
    }
  }
  if (settings.HL_TESTNET === 'false' && !ADDRESS.test(settings.BUILDER_ADDRESS ?? '')) {
    problems.push('BUILDER_ADDRESS is missing or no address: orders go out without a builder.');
  }
  if (
    settings.EXTERNAL_WALLETS === 'true' &&
    !PROJECT_ID.test(settings.WALLETCONNECT_PROJECT_ID ?? '')
  ) {
    problems.push('WALLETCONNECT_PROJECT_ID is missing or wrong: no wallet app can be connected.');
  }
  const hasPasskeys = !isSandbox && settings.AUTH_MODE !== 'mock';
  if (hasPasskeys && !DOMAIN.test(settings.PASSKEY_DOMAIN ?? '')) {
    problems.push(
      'PASSKEY_DOMAIN is missing or wrong: whoever has a passkey must remove it to withdraw.',
    );
  }
  if (isAuthMisconfigured(settings, isSandbox)) {
    problems.push('AUTH_MODE or PRIVY_APP_ID is missing or wrong: nobody can sign in.');
  }
  return problems;
}

const isYesOrNo = (text: string | undefined): boolean => text === 'true' || text === 'false';
