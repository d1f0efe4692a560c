/*
 * Works out which bytes a request's signature covers, then signs them or recovers the address that
 * did. requestDigest is shared by signRequest and recoverSigner, so both sides agree by
 * construction. Wallet actions are signed as typed data showing their own fields; agent actions
 * are packed, hashed by actionHash, and the hash is signed inside a small document by agentDigest.
 */
import type { Addr, Doc, TypedField } from '@contract/notation';
import type { AgentAction, ExchangeAction, ExchangeRequest, WalletAction } from '@contract/venue';
import { keccak_256 } from '@noble/hashes/sha3.js';
import { bytesToHex, concatBytes } from '@noble/hashes/utils.js';
import { recoverAddress, signDigest, typedDataDigest } from '../../keys';
import { isWalletAction } from './actionShapes';
import { pack, uint64, type Packable } from './msgpack';

type Network = 'testnet' | 'mainnet';

/**
 * Serves both as the contract in each signing domain and as the signer returned when none can be
 * recovered.
 */
const NOBODY = '0x0000000000000000000000000000000000000000';

/** How a document names the network that it is for. */
export const DOCUMENT_CHAINS = {
  mainnet: { hyperliquidChain: 'Mainnet', signatureChainId: '0xa4b1' },
  testnet: { hyperliquidChain: 'Testnet', signatureChainId: '0x66eee' },
} as const;

/** Recovered from the action as the venue reads it; a changed byte gives a stranger. */
export function recoverSigner(request: ExchangeRequest, network: Network): Addr {
  const { action, nonce, signature, expiresAfter } = request;
  // The digest of a wallet action is built from the chain that the action itself names, so a
  // signature meant for the other network would recover correctly. This test turns it away. Agent
  // actions need no such test, because the network goes into their digest.
  if (isWalletAction(action) && !isFor(network, action)) return NOBODY;
  const digest = requestDigest(action, nonce, expiresAfter, network);
  return recoverAddress(digest, signature) ?? NOBODY;
}

function isFor(network: Network, action: WalletAction): boolean {
  const { hyperliquidChain, signatureChainId } = DOCUMENT_CHAINS[network];
  return (
    action.hyperliquidChain === hyperliquidChain && action.signatureChainId === signatureChainId
  );
}

/** For whoever trades here from a command line or a test. */
export function signRequest<Action extends ExchangeAction>(
  action: Action,
  nonce: number,
  key: Uint8Array,
  network: Network,
  expiresAfter?: number,
): ExchangeRequest<Action> {
  const signature = signDigest(requestDigest(action, nonce, expiresAfter, network), key);
  // Spreading false adds nothing, so the key is left out altogether when there is no expiry.
  return { action, nonce, signature, ...(expiresAfter !== undefined && { expiresAfter }) };
}

/**
 * For a wallet action the nonce argument does not enter the digest; the one inside the action
 * does. That is why the exchange compares the two.
 */
function requestDigest(
  action: ExchangeAction,
  nonce: number,
  expiresAfter: number | undefined,
  network: Network,
): Uint8Array {
  return isWalletAction(action)
    ? typedDataDigest(walletDocument(action))
    : agentDigest(actionHash(action, nonce, expiresAfter), network);
}

/**
 * The hashed bytes are the packed action, eight bytes of nonce, a zero byte for no vault and, only
 * with an expiry, another zero byte and eight bytes of expiry. Both the order and the widths are
 * part of what is signed.
 */
export function actionHash(action: AgentAction, nonce: number, expiresAfter?: number): Uint8Array {
  const noVault = Uint8Array.of(0);
  // Without an expiry nothing is appended, not even a marker, so leaving it out and sending 0 give
  // different hashes.
  const expiry = expiresAfter === undefined ? [] : [Uint8Array.of(0), uint64(BigInt(expiresAfter))];
  return keccak_256(concatBytes(pack(packable(action)), uint64(BigInt(nonce)), noVault, ...expiry));
}

/** What an agent signs: the hash, in a document of its own. */
export function agentDigest(hash: Uint8Array, network: Network): Uint8Array {
  // The chain id is the same on both networks; source alone tells them apart, so one hash gives
  // two digests.
  return typedDataDigest({
    domain: { name: 'Exchange', version: '1', chainId: 1337, verifyingContract: NOBODY },
    types: {
      EIP712Domain: DOMAIN_FIELDS,
      Agent: [
        { name: 'source', type: 'string' },
        { name: 'connectionId', type: 'bytes32' },
      ],
    },
    primaryType: 'Agent',
    message: { source: network === 'mainnet' ? 'a' : 'b', connectionId: `0x${bytesToHex(hash)}` },
  });
}

/** What a wallet signs: the fields of the action. */
export function walletDocument(action: WalletAction): Doc {
  const { primaryType, fields } = DOCUMENTS[action.type];
  // The type is expressed by the primary type and the chain id by the domain, so neither belongs
  // in the message.
  const { type, signatureChainId, ...message } = action;
  return {
    domain: {
      name: 'HyperliquidSignTransaction',
      version: '1',
      chainId: Number(signatureChainId),
      verifyingContract: NOBODY,
    },
    types: {
      EIP712Domain: DOMAIN_FIELDS,
      [`HyperliquidTransaction:${primaryType}`]: [
        { name: 'hyperliquidChain', type: 'string' },
        ...fields.map((field): TypedField => {
          // An entry such as 'amount string' splits into the name amount and the type string.
          const [name = '', fieldType = ''] = field.split(' ');
          return { name, type: fieldType };
        }),
      ],
    },
    primaryType: `HyperliquidTransaction:${primaryType}`,
    message,
  };
}

const DOMAIN_FIELDS: TypedField[] = [
  { name: 'name', type: 'string' },
  { name: 'version', type: 'string' },
  { name: 'chainId', type: 'uint256' },
  { name: 'verifyingContract', type: 'address' },
];

/**
 * The order of the fields is part of the EIP-712 type hash, so reordering them changes the digest
 * and makes recovery yield a different address. hyperliquidChain is put in front by walletDocument
 * and is not repeated here.
 */
const DOCUMENTS: Record<WalletAction['type'], { primaryType: string; fields: string[] }> = {
  approveAgent: {
    primaryType: 'ApproveAgent',
    fields: ['agentAddress address', 'agentName string', 'nonce uint64'],
  },
  approveBuilderFee: {
    primaryType: 'ApproveBuilderFee',
    fields: ['maxFeeRate string', 'builder address', 'nonce uint64'],
  },
  usdClassTransfer: {
    primaryType: 'UsdClassTransfer',
    fields: ['amount string', 'toPerp bool', 'nonce uint64'],
  },
  sendAsset: {
    primaryType: 'SendAsset',
    fields: [
      'destination string',
      'sourceDex string',
      'destinationDex string',
      'token string',
      'amount string',
      'fromSubAccount string',
      'nonce uint64',
    ],
  },
  userSetAbstraction: {
    primaryType: 'UserSetAbstraction',
    fields: ['user address', 'abstraction string', 'nonce uint64'],
  },
  withdraw3: {
    primaryType: 'Withdraw',
    fields: ['destination string', 'amount string', 'time uint64'],
  },
  usdSend: {
    primaryType: 'UsdSend',
    fields: ['destination string', 'amount string', 'time uint64'],
  },
};

/** Order ids are hashed as 64-bit numbers, however small. */
function packable(action: AgentAction): Packable {
  // Other actions are packed as they stand, so their key order must already be the signed one. In
  // a cancel, an id of 7 becomes a bigint and takes nine bytes, cf and then eight, where a plain
  // number would take one.
  if (action.type !== 'cancel') return action as unknown as Packable;
  return { ...action, cancels: action.cancels.map(({ a, o }) => ({ a, o: BigInt(o) })) };
}
