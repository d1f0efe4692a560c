/*
 * Builds the EIP-712 documents for the main wallet: those for the venue and the token permit for a
 * deposit. A builder names its fields once, as an ordered list; venueDocument puts the network in
 * front, and typedDocument splits the list into types and message. Payouts take a detour that
 * leaves the domain's fields out of the types. Nothing is checked or signed here, and apart from
 * the address in UserSetAbstraction the values go in as given.
 */
import type { Doc, TypedField } from '@contract/notation';
import { POSTURE } from '@/settings/posture';

/** A document that the main wallet signs (EIP-712). Its message lists the fields in signed order. */
export type TypedDocument = Doc<Record<string, string | number | boolean>>;

export interface SigningNetwork {
  hyperliquidChain: 'Mainnet' | 'Testnet';
  signatureChainId: number;
}

/**
 * The venue builders fall back to this when a caller passes no network.
 */
export const BUILD_NETWORK: SigningNetwork = {
  hyperliquidChain: POSTURE.hyperliquidChain,
  signatureChainId: POSTURE.signatureChainId,
};

export const ZERO_ADDRESS = '0x0000000000000000000000000000000000000000';

/** The name under which the venue lists this app's key. */
export const AGENT_NAME = 'vorlo';

/** Source and destination of a send from a unified account. */
export const UNIFIED_SEND_DEX = 'spot';
export const UNIFIED_ABSTRACTION_WIRE = 'unifiedAccount';

/**
 * The order is part of the signature, since EIP-712 hashes the domain's type as this list spells
 * it. typedDataText puts the same list into the text for the wallet.
 */
export const EIP712_DOMAIN_FIELDS: readonly TypedField[] = [
  { name: 'name', type: 'string' },
  { name: 'version', type: 'string' },
  { name: 'chainId', type: 'uint256' },
  { name: 'verifyingContract', type: 'address' },
];

/** In order: the type lists them so, and the signature depends on it. */
type Fields = readonly (readonly [name: string, type: string, value: string | number | boolean])[];

/**
 * An agentName left out becomes AGENT_NAME, so the signature covers a name in either case.
 */
export const buildApproveAgentTypedData = (
  { agentAddress, agentName = AGENT_NAME, nonce }: ApproveAgentMessage,
  network = BUILD_NETWORK,
) =>
  venueDocument(network, 'ApproveAgent', [
    ['agentAddress', 'address', agentAddress],
    ['agentName', 'string', agentName],
    ['nonce', 'uint64', nonce],
  ]);

export interface ApproveAgentMessage {
  agentAddress: string;
  agentName?: string;
  nonce: number;
}

export const buildApproveBuilderFeeTypedData = (
  { maxFeeRate, builder, nonce }: { maxFeeRate: string; builder: string; nonce: number },
  network = BUILD_NETWORK,
) =>
  venueDocument(network, 'ApproveBuilderFee', [
    ['maxFeeRate', 'string', maxFeeRate],
    ['builder', 'address', builder],
    ['nonce', 'uint64', nonce],
  ]);

export interface SendAssetMessage {
  destination: string;
  /** "" is the main perpetual account. */
  sourceDex: string;
  destinationDex: string;
  token: string;
  amount: string;
  nonce: number;
}

/**
 * fromSubAccount is no parameter, yet it must stay in the list: dropping a field changes the
 * hashed type.
 */
export const buildSendAssetTypedData = (
  { destination, sourceDex, destinationDex, token, amount, nonce }: SendAssetMessage,
  network = BUILD_NETWORK,
) =>
  venueDocument(network, 'SendAsset', [
    ['destination', 'string', destination],
    ['sourceDex', 'string', sourceDex],
    ['destinationDex', 'string', destinationDex],
    ['token', 'string', token],
    ['amount', 'string', amount],
    ['fromSubAccount', 'string', ''],
    ['nonce', 'uint64', nonce],
  ]);

export const buildUsdClassTransferTypedData = (
  { amount, toPerp, nonce }: { amount: string; toPerp: boolean; nonce: number },
  network = BUILD_NETWORK,
) =>
  venueDocument(network, 'UsdClassTransfer', [
    ['amount', 'string', amount],
    ['toPerp', 'bool', toPerp],
    ['nonce', 'uint64', nonce],
  ]);

/**
 * The address is trimmed and lowered, so one account gives the same message however it was
 * written.
 */
export const buildUserSetAbstractionTypedData = (
  { user, nonce }: { user: string; nonce: number },
  network = BUILD_NETWORK,
) =>
  venueDocument(network, 'UserSetAbstraction', [
    ['user', 'address', user.trim().toLowerCase()],
    ['abstraction', 'string', UNIFIED_ABSTRACTION_WIRE],
    ['nonce', 'uint64', nonce],
  ]);

export interface PayoutMessage {
  destination: string;
  amount: string;
  /** Stands in the place of a nonce. */
  time: number;
}

export const buildWithdrawTypedData = (payout: PayoutMessage, network = BUILD_NETWORK) =>
  payoutDocument(network, 'Withdraw', payout);

export const buildUsdSendTypedData = (payout: PayoutMessage, network = BUILD_NETWORK) =>
  payoutDocument(network, 'UsdSend', payout);

/**
 * Value, nonce and deadline are text, since a uint256 can exceed what a JavaScript number holds
 * exactly.
 */
export interface PermitMessage {
  chainId: number;
  usdc: string;
  name: string;
  version: string;
  owner: string;
  spender: string;
  /** In millionths of a USDC. */
  value: string;
  nonce: string;
  /** In seconds. */
  deadline: string;
}

/** Lets the venue's bridge take a deposit out of the wallet (EIP-2612). */
export const buildPermitTypedData = (permit: PermitMessage): TypedDocument =>
  typedDocument(
    {
      name: permit.name,
      version: permit.version,
      chainId: permit.chainId,
      verifyingContract: permit.usdc,
    },
    'Permit',
    [
      ['owner', 'address', permit.owner],
      ['spender', 'address', permit.spender],
      ['value', 'uint256', permit.value],
      ['nonce', 'uint256', permit.nonce],
      ['deadline', 'uint256', permit.deadline],
    ],
  );

/**
 * Drops EIP712Domain from the types and keeps the action's own entry. For Withdraw the one key
 * left is HyperliquidTransaction:Withdraw.
 */
function payoutDocument(
  network: SigningNetwork,
  action: string,
  { destination, amount, time }: PayoutMessage,
): TypedDocument {
  const document = venueDocument(network, action, [
    ['destination', 'string', destination],
    ['amount', 'string', amount],
    ['time', 'uint64', time],
  ]);
  const { primaryType, types } = document;
  return { ...document, types: { [primaryType]: types[primaryType]! } };
}

/**
 * hyperliquidChain has to come first, because its place is part of the signed type and appending
 * it would give another hash. The action goes into the type's name, which sets apart actions with
 * equal fields, such as Withdraw and UsdSend.
 */
const venueDocument = (network: SigningNetwork, action: string, fields: Fields): TypedDocument =>
  typedDocument(
    {
      name: 'HyperliquidSignTransaction',
      version: '1',
      chainId: network.signatureChainId,
      verifyingContract: ZERO_ADDRESS,
    },
    `HyperliquidTransaction:${action}`,
    [['hyperliquidChain', 'string', network.hyperliquidChain], ...fields],
  );

/**
 * Types and message come from one list and cannot drift apart: nonce, uint64, 5 becomes a type
 * entry with that name and type, and a message entry nonce with the value 5. The domain list is
 * copied, so the deep freeze of an approved document does not freeze the shared array.
 */
const typedDocument = (
  domain: TypedDocument['domain'],
  primaryType: string,
  fields: Fields,
): TypedDocument => ({
  domain,
  types: {
    EIP712Domain: [...EIP712_DOMAIN_FIELDS],
    [primaryType]: fields.map(([name, type]) => ({ name, type })),
  },
  primaryType,
  message: Object.fromEntries(fields.map(([name, , value]) => [name, value])),
});
