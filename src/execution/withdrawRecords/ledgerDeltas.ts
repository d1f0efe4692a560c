import { isRecord } from '@/lib/record';

type Check = (value: unknown) => boolean;

const decimal: Check = (value) =>
  (typeof value === 'number' || (typeof value === 'string' && value.trim() !== '')) &&
  Number.isFinite(Number(value));
const text: Check = (value) => typeof value === 'string' && value !== '';
const anyText: Check = (value) => typeof value === 'string';
const flag: Check = (value) => typeof value === 'boolean';
export const isLedgerNonce = (value: unknown): value is number =>
  Number.isSafeInteger(value) && Number(value) > 0;
const liquidated: Check = (value) =>
  Array.isArray(value) &&
  value.every((position) => isRecord(position) && text(position.coin) && decimal(position.szi));

/**
 * What each kind of ledger row must carry. A kind that is missing here ends the reading: it may be
 * the withdrawal that is looked for, in a form that nobody knows yet.
 */
const USER_LEDGER_DELTA_TYPES: Readonly<Record<string, Readonly<Record<string, Check>>>> = {
  deposit: { usdc: decimal },
  withdraw: { usdc: decimal, nonce: isLedgerNonce, fee: decimal },
  internalTransfer: { usdc: decimal, user: text, destination: text, fee: decimal },
  subAccountTransfer: { usdc: decimal, user: text, destination: text },
  spotTransfer: {
    token: text,
    amount: decimal,
    usdcValue: decimal,
    user: text,
    destination: text,
    fee: decimal,
  },
  spotGenesis: { token: text, amount: decimal },
  accountClassTransfer: { usdc: decimal, toPerp: flag },
  vaultCreate: { vault: text, usdc: decimal },
  vaultDeposit: { vault: text, usdc: decimal },
  vaultDistribution: { vault: text, usdc: decimal },
  vaultWithdraw: {
    vault: text,
    user: text,
    requestedUsd: decimal,
    commission: decimal,
    closingCost: decimal,
    basis: decimal,
  },
  vaultLeaderCommission: { user: text, usdc: decimal },
  liquidation: { accountValue: decimal, leverageType: text, liquidatedPositions: liquidated },
  rewardsClaim: { amount: decimal },
  send: { token: text, amount: decimal, destination: text },
  cStakingTransfer: { token: text, amount: decimal, isDeposit: flag },
  accountActivationGas: { amount: decimal, token: text },
  perpDexClassTransfer: { amount: decimal, token: text, dex: text, toPerp: flag },
  deployGasAuction: { token: text, amount: decimal },
  borrowLend: { token: text, amount: decimal },
  borrowLendBackstopLiquidation: { token: text, amount: decimal },
  activateDexAbstraction: { dex: anyText, token: text, amount: decimal },
};

export const isKnownDeltaType = (type: unknown): type is string =>
  typeof type === 'string' && Object.hasOwn(USER_LEDGER_DELTA_TYPES, type);

/** @param type a known one */
export const hasDeltaFields = (type: string, delta: Record<string, unknown>): boolean =>
  Object.entries(USER_LEDGER_DELTA_TYPES[type]!).every(([name, check]) => check(delta[name]));
