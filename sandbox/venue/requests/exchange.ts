/*
 * Takes the raw body of a signed request through to its answer. exchange checks the shape,
 * recovers who signed, tests account, nonce and expiry, and only then marks the nonce as used and
 * runs the action. runAction brackets carryOut with the steps that hold back ledger rows and spot
 * balances, while carryOut performs the action at once and records it as a transaction. Used
 * nonces are kept in world.nonces by signer, and forgetNonces clears them by the same age limit
 * that the check applies.
 */
import type { Addr } from '@contract/notation';
import type {
  ActionStatus,
  CancelAction,
  ExchangeAction,
  ExchangeAnswer,
  ExchangeRequest,
  ExchangeResponse,
  ExplorerTx,
  OrderLegStatus,
  SetReferrerAction,
  TwapCancelAction,
} from '@contract/venue';
import { approveAgent, approveBuilderFee } from '../accounts/approvals';
import { borrowLend } from '../accounts/earn';
import { holdBackLedger, holdBackSpot } from '../accounts/heldBack';
import { updateIsolatedMargin, updateLeverage } from '../accounts/leverage';
import { cancelOrder } from '../accounts/orders';
import {
  sendAsset,
  sendUsd,
  transferBetweenClasses,
  unifyAccount,
  withdraw,
} from '../accounts/transfers';
import { placeOrders } from '../trading/placing';
import { startTwap, stopTwap } from '../trading/twap';
import type { Account } from '../world/records';
import { newHash, remember, type World } from '../world/world';
import { exchangeRequest, isWalletAction } from './actionShapes';
import { MISFIT } from './shape';
import { recoverSigner } from './signer';

const DAY_MS = 86_400_000;
/**
 * A nonce is a time in milliseconds; it is taken from two days back up to one day ahead of the
 * world's clock, both ends included.
 */
const NONCE_AGE_MS = 2 * DAY_MS;
const NONCE_AHEAD_MS = DAY_MS;
const TRANSACTIONS_KEPT = 300;

export interface Signer {
  /** As recovered from the bytes. */
  signer: Addr;
  /** The account that it may act for; null when there is none. */
  account: Addr | null;
}

/**
 * Signer and account are absent only when the body could not be read as a request; a refused
 * request still carries them.
 */
export type ExchangeOutcome = Partial<Signer> & { answer: ExchangeAnswer | null };

/** An answer of null: the body is no request at all. */
export function exchange(world: World, body: unknown): ExchangeOutcome {
  const request = exchangeRequest(body);
  if (request === MISFIT) return { answer: null };
  const who = signerOf(world, request);
  // The account is looked up before the checks because the wording of a refusal depends on whether
  // it exists.
  const account = who.account ? world.accounts.get(who.account) : undefined;
  const refusal = refusedRequest(world, request, who, account);
  // refusedRequest gives a text whenever the account is missing, so the second test and the empty
  // fallback are there to satisfy the type checker.
  if (refusal || !account) return { ...who, answer: { status: 'err', response: refusal ?? '' } };
  // The nonce is used up before the action runs, so an action that its own rules refuse cannot be
  // sent again with the same nonce. A request refused above leaves its nonce free.
  noncesOf(world, who.signer).add(request.nonce);
  return { ...who, answer: runAction(world, account, request.action) };
}

/** Without running any rule or using up the nonce. */
export function signerOf(world: World, request: ExchangeRequest): Signer {
  const signer = recoverSigner(request, world.options.network);
  // Wallet actions skip the lookup of a master, so an agent's key that signs one acts for its own
  // address and not for the account that approved it.
  const master = isWalletAction(request.action) ? undefined : world.masters.get(signer);
  if (!master) return { signer, account: world.accounts.has(signer) ? signer : null };
  const agent = world.accounts.get(master)?.agents.get(signer);
  // An agent whose time has run out, to the millisecond, gets null; it does not fall back to an
  // account under its own address.
  return { signer, account: agent && agent.validUntil > world.now ? master : null };
}

/** Nonces too old to be taken again need no memory. */
export function forgetNonces(world: World): void {
  // Deleting from a Map or Set while looping over it is well defined in JavaScript. The limit must
  // not be tighter than the one in refusedRequest, or a used nonce would be accepted a second
  // time.
  for (const [signer, nonces] of world.nonces) {
    for (const nonce of nonces) if (nonce < world.now - NONCE_AGE_MS) nonces.delete(nonce);
    if (nonces.size === 0) world.nonces.delete(signer);
  }
}

/**
 * The order of the checks decides which text is sent when several apply: an unknown signer of an
 * agent action comes first, then the nonce, the expiry, and last a wallet without an account.
 */
function refusedRequest(
  world: World,
  { action, nonce, expiresAfter }: ExchangeRequest,
  { signer }: Signer,
  account: Account | undefined,
): string | null {
  if (!account && !isWalletAction(action)) return `User or API Wallet ${signer} does not exist.`;
  const isInTime = nonce >= world.now - NONCE_AGE_MS && nonce <= world.now + NONCE_AHEAD_MS;
  // A nonce fails when it is outside the window, differs from the one inside the signed document,
  // or was used before by this signer.
  if (!isInTime || nonce !== signedNonce(action, nonce) || world.nonces.get(signer)?.has(nonce)) {
    return 'Invalid nonce';
  }
  // A request whose expiry equals the present moment is still in time.
  if (expiresAfter !== undefined && expiresAfter < world.now) return 'Request expired';
  if (!account) return 'Must deposit before performing actions.';
  return null;
}

/** Documents carry the nonce themselves. */
function signedNonce(action: ExchangeAction, nonce: number): number {
  // Some wallet actions call the field nonce and others time. Agent actions have neither, so their
  // nonce is returned as it came and the comparison in refusedRequest holds by itself.
  if ('nonce' in action) return action.nonce;
  return 'time' in action ? action.time : nonce;
}

/**
 * Sets are kept by signer and not by account, so two agents of one account may use the same nonce.
 * The set is made on first use.
 */
function noncesOf(world: World, signer: Addr): Set<number> {
  let nonces = world.nonces.get(signer);
  if (!nonces) world.nonces.set(signer, (nonces = new Set()));
  return nonces;
}

/** For a signer who has been checked. */
export function runAction(world: World, account: Account, action: ExchangeAction): ExchangeAnswer {
  // Copied before carryOut, since holdBackSpot needs the balances as they stood before the action.
  const spotBefore = new Map(account.spot);
  const { answer, hash } = carryOut(world, account, action);
  holdBackLedger(world, account, hash);
  holdBackSpot(world, account, spotBefore);
  return answer;
}

/** All of its effects show at once, whatever was made to come late. */
export function carryOut(
  world: World,
  account: Account,
  action: ExchangeAction,
): { answer: ExchangeAnswer; hash: string } {
  // Made before the action runs, so that whatever the action writes and the transaction below
  // share one hash.
  const hash = newHash(world);
  const response = perform(world, account, action, hash);
  const transaction: ExplorerTx = {
    time: world.now,
    hash,
    error: errorOf(response),
    action: { ...action },
  };
  // Refused actions are recorded too, with their error text.
  remember(account.transactions, transaction, TRANSACTIONS_KEPT);
  const answer: ExchangeAnswer =
    typeof response === 'string' ? { status: 'err', response } : { status: 'ok', response };
  return { answer, hash };
}

/** A text is a refusal of the whole action. */
function perform(
  world: World,
  account: Account,
  action: ExchangeAction,
  hash: string,
): ExchangeResponse | string {
  switch (action.type) {
    case 'order':
      return { type: 'order', data: { statuses: placeOrders(world, account, action, hash) } };
    case 'cancel':
      return { type: 'cancel', data: { statuses: cancelOrders(world, account, action) } };
    case 'twapOrder':
      return { type: 'twapOrder', data: { status: startTwap(world, account, action) } };
    case 'twapCancel':
      return { type: 'twapCancel', data: { status: cancelTwap(world, account, action) } };
    default:
      // A refusal text from change passes through; null, meaning done, becomes the default
      // response.
      return change(world, account, action, hash) ?? { type: 'default' };
  }
}

/** Null when it was done, else why not. */
function change(
  world: World,
  account: Account,
  action: Exclude<ExchangeAction, { type: 'order' | 'cancel' | 'twapOrder' | 'twapCancel' }>,
  hash: string,
): string | null {
  // There is no default case: under strict null checks, a new action type without a branch here
  // fails to compile.
  switch (action.type) {
    case 'updateLeverage':
      return updateLeverage(world, account, action);
    case 'updateIsolatedMargin':
      return updateIsolatedMargin(world, account, action);
    case 'borrowLend':
      return borrowLend(world, account, action, hash);
    case 'setReferrer':
      return setReferrer(account, action);
    case 'agentSetAbstraction':
      unifyAccount(account);
      return null;
    case 'userSetAbstraction':
      if (action.user !== account.address) return 'Invalid user.';
      unifyAccount(account);
      return null;
    case 'sendAsset':
      return sendAsset(world, account, action, hash);
    case 'usdClassTransfer':
      return transferBetweenClasses(world, account, action, hash);
    case 'withdraw3':
      return withdraw(world, account, action, hash);
    case 'usdSend':
      return sendUsd(world, account, action, hash);
    case 'approveAgent':
      return approveAgent(world, account, action);
    case 'approveBuilderFee':
      return approveBuilderFee(account, action);
  }
}

/**
 * Each cancel is judged on its own and answered at its own position, so one failure does not stop
 * the rest. An order id that exists under a different asset gets the same error as an unknown one.
 */
function cancelOrders(world: World, account: Account, action: CancelAction): ActionStatus[] {
  return action.cancels.map(({ a, o }) => {
    const order = account.working.get(o);
    if (!order || world.markets.byCoin.get(order.coin)?.assetId !== a) {
      return { error: 'Order was never placed, already canceled, or filled.' };
    }
    cancelOrder(world, account, order, 'canceled');
    return 'success';
  });
}

/**
 * As with orders, both the id and the asset must match a running TWAP.
 */
function cancelTwap(world: World, account: Account, { a, t }: TwapCancelAction): ActionStatus {
  const twap = account.twaps.get(t);
  if (!twap || world.markets.byCoin.get(twap.coin)?.assetId !== a) {
    return { error: 'TWAP was never placed, already canceled, or filled.' };
  }
  stopTwap(world, account, twap, { status: 'terminated' });
  return 'success';
}

/**
 * A referrer can be set once; null marks that none is set yet.
 */
function setReferrer(account: Account, { code }: SetReferrerAction): string | null {
  if (account.referrer !== null) return 'Referrer already set.';
  account.referrer = code;
  return null;
}

/** What the explorer shows: orders count as refused when every leg was. */
function errorOf(response: ExchangeResponse | string): string | null {
  if (typeof response === 'string') return response;
  if (response.type === 'default') return null;
  const statuses: (OrderLegStatus | ActionStatus | object)[] =
    'statuses' in response.data ? response.data.statuses : [response.data.status];
  const errors = statuses.flatMap((status) =>
    typeof status === 'object' && 'error' in status ? [String(status.error)] : [],
  );
  // With two legs and one error the lengths are 2 and 1, so the result is null; with two errors it
  // is the first text. An empty list matches as 0 and 0, has no first error and also gives null.
  return errors.length === statuses.length ? (errors[0] ?? null) : null;
}
