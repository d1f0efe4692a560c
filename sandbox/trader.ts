/*
 * Acts as one person towards a sandbox, over HTTP alone. `signIn` comes first, because it sets the
 * token, the address and the network that later calls and signatures use; the approvals and then
 * orders follow. Orders are signed here with the agent's key, while the wallet's signatures are
 * asked of the login service. All calls end in `send`, which throws a `CallError` for any answer
 * outside the 2xx range.
 */
import type { AnswerTo, BodyOf, paths } from '@contract/backend';
import type { loginPaths } from '@contract/login';
import type { Addr, Doc, Hex, Ms } from '@contract/notation';
import type {
  AgentAction,
  ExchangeAnswer,
  ExchangeRequest,
  InfoAnswer,
  InfoCalls,
  InfoType,
  OrderAction,
  OrderLeg,
  OrderLegStatus,
  WalletAction,
} from '@contract/venue';
import { utf8ToBytes, bytesToHex } from '@noble/hashes/utils.js';
import { linkText } from './backend/linkText';
import { addressOf, derivedKey, splitSig } from './keys';
import { signRequest, walletDocument } from './venue/requests/signer';

type Paths = paths & loginPaths;
type Verb<Path extends keyof Paths> = keyof Paths[Path] & string;

/** A small client of a running sandbox, without a line of the app: for the command line and tests. */
export class Trader {
  private token = '';
  /**
   * The highest nonce used so far, which `sign` must exceed.
   */
  private lastNonce = 0;
  private network: 'testnet' | 'mainnet' = 'testnet';
  /**
   * Unset until the fee is approved; orders before that name no builder.
   */
  private builder: OrderAction['builder'];
  readonly agentKey: Uint8Array;
  address: Addr = '';

  constructor(
    readonly origin: string,
    readonly email: string,
    private readonly now: () => Ms = Date.now,
  ) {
    this.agentKey = derivedKey(`agent of ${email}`);
  }

  /** Signs in and links the wallet that the login service keeps. */
  async signIn() {
    const login = { email: this.email, code: '123456' };
    const { token, wallets } = await this.ask('post', '/login/session', login);
    // Kept before the next call, since `send` puts it into the header of the challenge request.
    this.token = token;
    this.address = wallets[0]!;
    const { subject, nonce, chainId } = await this.ask('post', '/v1/auth/wallet-challenge');
    // Every signature of the agent depends on this, so an action signed before `signIn` counts as
    // one for testnet.
    this.network = chainId === 42161 ? 'mainnet' : 'testnet';
    // The wallet takes the message as the hex of its UTF-8 bytes: "Hi" would be 0x4869. The text
    // is built from the challenge's own values, and the same nonce goes back with the signature.
    const text = `0x${bytesToHex(utf8ToBytes(linkText(subject, nonce, chainId)))}`;
    const signature = await this.askWallet('personal_sign', [text, this.address]);
    const link = { walletAddress: this.address, provider: 'privy', nonce, signature } as const;
    await this.ask('post', '/v1/auth/session', link);
  }

  /**
   * Prepare hands out a document, the wallet signs it, and submit returns the signature with the
   * nonce it was prepared under.
   */
  async approveAgent() {
    const agentAddress = addressOf(this.agentKey);
    const approval = await this.ask('post', '/v1/hyperliquid/approve-agent/prepare', {
      agentAddress,
    });
    const { typedData, nonce, agent } = approval;
    // Without a document or a nonce there is nothing to sign, and the agent is returned as prepare
    // gave it.
    if (!typedData || !nonce) return agent;
    const signature = await this.signDocument(typedData);
    const signed = { agentAddress, nonce, signature };
    return this.ask('post', '/v1/hyperliquid/approve-agent/submit', signed);
  }

  /** From then on every order names the builder. */
  async approveBuilderFee() {
    const { orderBuilder } = await this.ask('get', '/v1/hyperliquid/builder-fee');
    const prepared = await this.ask('post', '/v1/hyperliquid/approve-builder-fee/prepare');
    const signature = await this.signDocument(prepared.typedData);
    const signed = { nonce: prepared.nonce, signature };
    await this.ask('post', '/v1/hyperliquid/approve-builder-fee/submit', signed);
    // Set only after submit has succeeded: a refused approval throws above and leaves the orders
    // without a builder.
    this.builder = { b: orderBuilder.address, f: orderBuilder.feeTenthsBps };
    return this.ask('get', '/v1/hyperliquid/builder-fee');
  }

  /** The legs of one order, and what the venue says to each. */
  async order(
    orders: OrderLeg[],
    grouping: OrderAction['grouping'] = 'na',
  ): Promise<OrderLegStatus[]> {
    // Spreading undefined adds nothing, so the signed action has no builder field at all when none
    // is set.
    const builder = this.builder && { builder: this.builder };
    const answer = await this.post(this.sign({ type: 'order', orders, grouping, ...builder }));
    // An error for the whole request throws; what is said of single legs is returned for the
    // caller to look at.
    if (answer.status === 'err') throw new Error(answer.response);
    return answer.response.type === 'order' ? answer.response.data.statuses : [];
  }

  /** Signed with the agent's key. */
  sign<Action extends AgentAction>(action: Action, expiresAfter?: Ms): ExchangeRequest<Action> {
    // Strictly rising even when the clock stands still or goes back: three calls at 1000 get 1000,
    // 1001 and 1002, and a call at 5000 then gets 5000.
    this.lastNonce = Math.max(this.now(), this.lastNonce + 1);
    return signRequest(action, this.lastNonce, this.agentKey, this.network, expiresAfter);
  }

  /** Signed by the main wallet, as everything that moves money out is. */
  async signWithWallet<Action extends WalletAction>(
    action: Action,
  ): Promise<ExchangeRequest<Action>> {
    // The nonce beside the action must be the one signed within it, which some actions carry as
    // `time`.
    const nonce = 'time' in action ? action.time : action.nonce;
    return { action, nonce, signature: await this.signDocument(walletDocument(action)) };
  }

  /**
   * An answer with status "err" that comes with a 2xx is returned, not thrown; `order` checks for
   * it itself.
   */
  post(request: ExchangeRequest): Promise<ExchangeAnswer> {
    return this.send('post', '/exchange', request) as Promise<ExchangeAnswer>;
  }

  read<T extends InfoType>(type: T, ask: InfoCalls[T]['ask']): Promise<InfoAnswer<T>> {
    return this.send('post', '/info', { type, ...ask }) as Promise<InfoAnswer<T>>;
  }

  /** A call of the backend or the login service. */
  ask<Path extends keyof Paths, Method extends Verb<Path>>(
    method: Method,
    path: Path,
    ...[body]: BodyOf<Paths[Path][Method]> extends undefined ? [] : [BodyOf<Paths[Path][Method]>]
  ): Promise<AnswerTo<Paths[Path][Method]>> {
    return this.send(method, path, body) as Promise<AnswerTo<Paths[Path][Method]>>;
  }

  /**
   * Needs the address from `signIn`. The document travels as JSON text, and the one hex signature
   * that comes back is split into its parts.
   */
  async signDocument(document: Doc) {
    const signature = await this.askWallet('eth_signTypedData_v4', [
      this.address,
      JSON.stringify(document),
    ]);
    return splitSig(signature)!;
  }

  private async askWallet(
    method: 'personal_sign' | 'eth_signTypedData_v4',
    params: [string, string],
  ): Promise<Hex> {
    const { result } = await this.ask('post', '/login/wallet', { method, params });
    return result as Hex;
  }

  private async send(method: string, path: string, body?: unknown): Promise<unknown> {
    const response = await fetch(this.origin + path, {
      method: method.toUpperCase(),
      headers: { Authorization: `Bearer ${this.token}` },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    // Read as text first, so that an error page that is not JSON still reaches the message of the
    // `CallError`.
    const text = await response.text();
    if (response.ok) return JSON.parse(text);
    throw new CallError(path, response.status, text);
  }
}

/**
 * Keeps the status as a field, so that callers can tell failures apart without reading the
 * message.
 */
export class CallError extends Error {
  override name = 'CallError';

  constructor(
    path: string,
    readonly status: number,
    text: string,
  ) {
    super(`${path}: ${status} ${text}`);
  }
}
