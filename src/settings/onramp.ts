import { IS_MAINNET } from './posture';
import { values } from './values';

/** Play money at the provider of card payments. Never where USDC is real. */
export const sandboxForBuild = (flag: string | undefined, isMainnet: boolean): boolean =>
  (flag === '1' || flag === 'true') && !isMainnet;

export const FIAT_ONRAMP_SANDBOX = sandboxForBuild(values.ONRAMP_SANDBOX, IS_MAINNET);
