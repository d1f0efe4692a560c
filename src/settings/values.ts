/**
 * Every build setting, as the text that the build was given. Only the literal form
 * `process.env.EXPO_PUBLIC_…` is replaced when the app is built: a look-up by a
 * computed name would be empty on the phone.
 */
export const values = {
  SANDBOX: process.env.EXPO_PUBLIC_SANDBOX,
  API_BASE_URL: process.env.EXPO_PUBLIC_API_BASE_URL,

  HL_TESTNET: process.env.EXPO_PUBLIC_HL_TESTNET,
  ALLOW_MAINNET_EXECUTION: process.env.EXPO_PUBLIC_ALLOW_MAINNET_EXECUTION,
  MAINNET_READONLY: process.env.EXPO_PUBLIC_MAINNET_READONLY,
  BUILDER_ADDRESS: process.env.EXPO_PUBLIC_BUILDER_ADDRESS,

  HL_INFO_URL: process.env.EXPO_PUBLIC_HL_INFO_URL,
  HL_MAINNET_API: process.env.EXPO_PUBLIC_HL_MAINNET_API,
  HL_MAINNET_EXPLORER: process.env.EXPO_PUBLIC_HL_MAINNET_EXPLORER,
  HL_MAINNET_WEB: process.env.EXPO_PUBLIC_HL_MAINNET_WEB,
  HL_TESTNET_API: process.env.EXPO_PUBLIC_HL_TESTNET_API,
  HL_TESTNET_EXPLORER: process.env.EXPO_PUBLIC_HL_TESTNET_EXPLORER,
  HL_TESTNET_WEB: process.env.EXPO_PUBLIC_HL_TESTNET_WEB,

  ARBITRUM_EXPLORER: process.env.EXPO_PUBLIC_ARBITRUM_EXPLORER,

  AUTH_MODE: process.env.EXPO_PUBLIC_AUTH_MODE,
  PRIVY_APP_ID: process.env.EXPO_PUBLIC_PRIVY_APP_ID,
  PRIVY_CLIENT_ID: process.env.EXPO_PUBLIC_PRIVY_CLIENT_ID,

  APP_SHARE_URL: process.env.EXPO_PUBLIC_APP_SHARE_URL,
  PASSKEY_DOMAIN: process.env.EXPO_PUBLIC_PASSKEY_DOMAIN,
  COIN_IMAGES_URL: process.env.EXPO_PUBLIC_COIN_IMAGES_URL,
  PUSH_PROJECT_ID: process.env.EXPO_PUBLIC_PUSH_PROJECT_ID,
  ONRAMP_SANDBOX: process.env.EXPO_PUBLIC_ONRAMP_SANDBOX,
};

export type SettingName = keyof typeof values;
export type SettingValues = Partial<Record<SettingName, string>>;
