import { isFlag, isString, isText, type Check } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { isPositiveInteger } from '@/lib/wholeNumber';

const decimal: Check = (value) =>
  (typeof value === 'number' || (typeof value === 'string' && value.trim() !== '')) &&
  Number.isFinite(Number(value));
const liquidated: Check = (value) =>
  Array.isArray(value) &&
  value.every((position) => isRecord(position) && isText(position.coin) && decimal(position.szi));

/**
 * What each kind of ledger row must carry. A kind that is missing here ends the reading: it may be
 * the withdrawal that is looked for, in a form that nobody knows yet.
 */
const USER_LEDGER_DELTA_TYPES: Readonly<Record<string, Readonly<Record<string, Check>>>> = {
  deposit: { usdc: decimal },
  withdraw: { usdc: decimal, nonce: isPositiveInteger, fee: decimal },
  internalTransfer: { usdc: decimal, user: isText, destination: isText, fee: decimal },
  subAccountTransfer: { usdc: decimal, user: isText, destination: isText },
  spotTransfer: {
    token: isText,
    amount: decimal,
    usdcValue: decimal,
    user: isText,
    destination: isText,
    fee: decimal,
  },
  spotGenesis: { token: isText, amount: decimal },
  accountClassTransfer: { usdc: decimal, toPerp: isFlag },
  vaultCreate: { vault: isText, usdc: decimal },
  vaultDeposit: { vault: isText, usdc: decimal },
  vaultDistribution: { vault: isText, usdc: decimal },
  vaultWithdraw: {
    vault: isText,
    user: isText,
    requestedUsd: decimal,
    commission: decimal,
    closingCost: decimal,
    basis: decimal,
  },
  vaultLeaderCommission: { user: isText, usdc: decimal },
  liquidation: { accountValue: decimal, leverageType: isText, liquidatedPositions: liquidated },
  rewardsClaim: { amount: decimal },
  send: { token: isText, amount: decimal, destination: isText },
  cStakingTransfer: { token: isText, amount: decimal, isDeposit: isFlag },
  accountActivationGas: { amount: decimal, token: isText },
  perpDexClassTransfer: { amount: decimal, token: isText, dex: isText, toPerp: isFlag },
  deployGasAuction: { token: isText, amount: decimal },
  borrowLend: { token: isText, amount: decimal },
  borrowLendBackstopLiquidation: { token: isText, amount: decimal },
  activateDexAbstraction: { dex: isString, token: isText, amount: decimal },
};

export const isKnownDeltaType = (type: unknown): type is string =>
  typeof type === 'string' && Object.hasOwn(USER_LEDGER_DELTA_TYPES, type);

/** @param type a known one */
export const hasDeltaFields = (type: string, delta: Record<string, unknown>): boolean =>
  Object.entries(USER_LEDGER_DELTA_TYPES[type]!).every(([name, check]) => check(delta[name]));
