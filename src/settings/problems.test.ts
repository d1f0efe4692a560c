import { expect, test } from 'vitest';
import { settingProblems } from './problems';

const production = {
  API_BASE_URL: 'https://backend',
  HL_INFO_URL: 'https://venue/info',
  HL_MAINNET_API: 'https://venue',
  HL_MAINNET_EXPLORER: 'https://explorer',
  HL_MAINNET_WEB: 'https://web',
  ARBITRUM_EXPLORER: 'https://arbitrum',
  HL_TESTNET: 'false',
  BUILDER_ADDRESS: `0x${'Ab'.repeat(20)}`,
  AUTH_MODE: 'privy',
  PRIVY_APP_ID: 'a1'.repeat(12) + 'b',
  APP_SHARE_URL: 'https://site',
  PASSKEY_DOMAIN: 'site',
};

test.each([
  [production, []],
  [{ SANDBOX: '1', API_BASE_URL: 'http://127.0.0.1:1', HL_TESTNET: 'true' }, []],
  [{ ...production, API_BASE_URL: 'https://backend/v1' }, ['API_BASE_URL']],
  [{ ...production, HL_MAINNET_API: '', APP_SHARE_URL: 'site' }, ['HL_MAINNET_API', 'APP_SHARE']],
  [
    { ...production, HL_TESTNET: 'true' },
    ['HL_TESTNET_API', 'HL_TESTNET_EXPLORER', 'HL_TESTNET_WEB'],
  ],
  [{ SANDBOX: '1', API_BASE_URL: 'http://127.0.0.1:1', HL_TESTNET: 'TRUE' }, ['HL_TESTNET']],
  [{ ...production, BUILDER_ADDRESS: '0x12' }, ['BUILDER_ADDRESS']],
  [{ ...production, MAINNET_READONLY: 'yes' }, ['MAINNET_READONLY']],
  [{ ...production, AUTH_MODE: 'Privy' }, ['AUTH_MODE']],
  [{ ...production, EXTERNAL_WALLETS: 'true' }, ['WALLETCONNECT_PROJECT_ID']],
  [{ ...production, PRIVY_APP_ID: undefined }, ['AUTH_MODE']],
  [{ ...production, PASSKEY_DOMAIN: '' }, ['PASSKEY_DOMAIN']],
  [{ ...production, PASSKEY_DOMAIN: 'https://site' }, ['PASSKEY_DOMAIN']],
])('%o: the settings to mend are %o', (settings, names) => {
  const problems = settingProblems(settings);
  expect(problems).toHaveLength(names.length);
  names.forEach((name, index) => expect(problems[index]).toMatch(new RegExp(`^${name}`)));
});
