/*
 * Decides which bodies count as an exchange request and reads them into the form that is hashed.
 * Two tables hold one shape per action type: actions that an agent may sign, and documents for the
 * wallet itself. anyOf picks the shape by the type field, exchangeRequest puts nonce and signature
 * around it, and isWalletAction tells the two kinds apart by the same table. The order of keys in
 * a record matters, because signatures are checked against that order and not the sender's.
 */
import type {
  AgentAction,
  ExchangeAction,
  ExchangeRequest,
  OrderLeg,
  WalletAction,
} from '@contract/venue';
import {
  address,
  cloid,
  decimal,
  either,
  flag,
  int,
  listOf,
  matching,
  MISFIT,
  oneOf,
  optional,
  record,
  text,
  whole,
  type Shape,
} from './shape';

/**
 * Demands a fitting shape under the name of each type in the union, so a new action in the
 * contract does not compile until it is described here.
 */
type ShapesOf<Action extends ExchangeAction> = {
  [Type in Action['type']]: Shape<Extract<Action, { type: Type }>>;
};

/**
 * A leg is either a limit or a trigger; one with both fits neither, as a record refuses keys it
 * does not list.
 */
const leg: Shape<OrderLeg> = record({
  a: whole,
  b: flag,
  p: decimal,
  s: decimal,
  r: flag,
  t: either(
    record({ limit: record({ tif: oneOf('Gtc', 'Ioc', 'Alo') }) }),
    record({
      trigger: record({ isMarket: flag, triggerPx: decimal, tpsl: oneOf('tp', 'sl') }),
    }),
  ),
  c: optional(cloid),
}) as Shape<OrderLeg>;

/** Keys in the order in which they are hashed. */
const agentActions: ShapesOf<AgentAction> = {
  order: record({
    type: oneOf('order'),
    orders: listOf(leg),
    grouping: oneOf('na', 'normalTpsl', 'positionTpsl'),
    builder: optional(record({ b: address, f: whole })),
  }) as ShapesOf<AgentAction>['order'],
  cancel: record({ type: oneOf('cancel'), cancels: listOf(record({ a: whole, o: whole })) }),
  twapOrder: record({
    type: oneOf('twapOrder'),
    twap: record({ a: whole, b: flag, s: decimal, r: flag, m: whole, t: flag }),
  }),
  twapCancel: record({ type: oneOf('twapCancel'), a: whole, t: whole }),
  updateLeverage: record({
    type: oneOf('updateLeverage'),
    asset: whole,
    isCross: flag,
    leverage: whole,
  }),
  updateIsolatedMargin: record({
    type: oneOf('updateIsolatedMargin'),
    asset: whole,
    isBuy: oneOf(true),
    ntli: int,
  }),
  borrowLend: record({
    type: oneOf('borrowLend'),
    operation: oneOf('supply', 'withdraw'),
    token: oneOf(0),
    amount: either(decimal, oneOf(null)),
  }),
  setReferrer: record({ type: oneOf('setReferrer'), code: text }),
  agentSetAbstraction: record({ type: oneOf('agentSetAbstraction'), abstraction: oneOf('u') }),
};

/**
 * Any pairing of the two passes here. A document for the other network is well-formed and is
 * turned away later, as a stranger's.
 */
const head = {
  hyperliquidChain: oneOf('Mainnet', 'Testnet'),
  signatureChainId: oneOf('0xa4b1', '0x66eee'),
} as const;

/** Texts of a document stay as they were signed: it is hashed as it was shown. USDC moves in millionths. */
const amount = matching(/^\d+(\.\d{1,6})?$/);
/**
 * Both cases of the hex digits pass, since a checksummed address and its lower-case form name the
 * same destination.
 */
const destination = matching(/^0x[0-9a-f]{40}$/i);

/** After the two keys of the network, the fields of the signed document in their order. */
const walletActions: ShapesOf<WalletAction> = {
  userSetAbstraction: record({
    type: oneOf('userSetAbstraction'),
    ...head,
    user: address,
    abstraction: oneOf('unifiedAccount'),
    nonce: whole,
  }),
  sendAsset: record({
    type: oneOf('sendAsset'),
    ...head,
    destination,
    sourceDex: text,
    destinationDex: text,
    token: text,
    amount,
    fromSubAccount: oneOf(''),
    nonce: whole,
  }),
  usdClassTransfer: record({
    type: oneOf('usdClassTransfer'),
    ...head,
    amount,
    toPerp: flag,
    nonce: whole,
  }),
  withdraw3: record({
    type: oneOf('withdraw3'),
    ...head,
    destination,
    amount,
    time: whole,
  }),
  usdSend: record({ type: oneOf('usdSend'), ...head, destination, amount, time: whole }),
  approveAgent: record({
    type: oneOf('approveAgent'),
    ...head,
    agentAddress: address,
    agentName: text,
    nonce: whole,
  }),
  approveBuilderFee: record({
    type: oneOf('approveBuilderFee'),
    ...head,
    maxFeeRate: text,
    builder: address,
    nonce: whole,
  }),
};

const anyOf =
  (shapes: Record<string, Shape<ExchangeAction>>): Shape<ExchangeAction> =>
  (value) => {
    // The cast promises nothing: null, lists and plain values all reach this line, get no type and
    // end as MISFIT.
    const type = (value as { type?: unknown } | null)?.type;
    // hasOwn keeps inherited names such as toString from passing for an action.
    const isKnown = typeof type === 'string' && Object.hasOwn(shapes, type);
    return isKnown ? shapes[type]!(value) : MISFIT;
  };

/**
 * Leading zeros may be missing, so fewer than 64 digits are accepted.
 */
const half = matching(/^0x[0-9a-f]{1,64}$/i);
const signed = { nonce: whole, signature: record({ r: half, s: half, v: oneOf(27, 28) }) };

/** A document has no place for an expiry: nobody would have signed it. */
export const exchangeRequest = either(
  record({ action: anyOf(agentActions), ...signed, expiresAfter: optional(whole) }),
  record({ action: anyOf(walletActions), ...signed }),
) as Shape<ExchangeRequest>;

/**
 * Goes by the table alone, so adding a shape to walletActions is what makes an action a document.
 */
export const isWalletAction = (action: ExchangeAction): action is WalletAction =>
  Object.hasOwn(walletActions, action.type);
