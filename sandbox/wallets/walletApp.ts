import type { WalletRequest } from '@contract/login';
import type { Addr } from '@contract/notation';
import type { SignClient } from '@walletconnect/sign-client';
import { getAddress } from 'viem/utils';
import { addressOf, derivedKey } from '../keys';
import { askWallet } from '../login/walletRequests';

type Client = Awaited<ReturnType<typeof SignClient.init>>;

export interface WalletHost {
  /** Where the relay listens. */
  relayUrl: () => string;
  /** Told of each signature that was asked for; null: it was not given. */
  onRequest: (app: string, request: WalletRequest, signature: unknown) => void;
  printFault: (error: unknown) => void;
}

export type Verdict = 'approve' | 'refuse' | 'ignore';

const REFUSED = { code: 5000, message: 'User rejected.' };
const ENDED = { code: 6000, message: 'User disconnected.' };

let lastClient = 0;

type Check = (params: unknown) => Promise<void>;

/** A wallet on the same phone, whose user agrees to everything unless told otherwise. */
export class WalletApp {
  /** For so long its user looks at each request. */
  thinkingMs = 500;
  /** What becomes of the next requests, in their order. */
  verdicts: Verdict[] = [];
  /** What it shows at the next pairing, in place of its own. */
  shown: { chainId?: number; address?: Addr } = {};
  readonly address: Addr;
  private readonly key: Uint8Array;
  private client: Promise<Client> | null = null;
  private isClosed = false;

  constructor(
    readonly id: string,
    private readonly app: { name: string; scheme: string },
    /** Whether its account is like that of `trader…`; otherwise the venue does not know it. */
    readonly isTrader: boolean,
    private readonly host: WalletHost,
  ) {
    this.key = derivedKey(`wallet app ${id}`);
    this.address = addressOf(this.key);
  }

  /** A link without a pairing only brings the app to the front. */
  open(link: string) {
    const uri = new URL(link).searchParams.get('uri');
    if (uri) this.attempt(async () => (await this.connect()).pair({ uri }));
  }

  /** The connections that it holds, by topic. */
  async sessions(): Promise<string[]> {
    return (await this.client)?.session.keys ?? [];
  }

  /** As its user does it in the app. */
  async end() {
    const client = await this.client;
    const topics = await this.sessions();
    await Promise.all(topics.map((topic) => client!.disconnect({ topic, reason: ENDED })));
  }

  close() {
    this.isClosed = true;
    this.attempt(async () => {
      const core = (await this.client)?.core;
      core?.heartbeat.stop();
      await core?.relayer.transportClose();
    });
  }

  /** Its client takes long to load, and keeps the process alive. */
  private connect(): Promise<Client> {
    this.client ??= this.start();
    return this.client;
  }

  private async start(): Promise<Client> {
    const { SignClient: Clients } = await import('@walletconnect/sign-client');
    const { name, scheme } = this.app;
    const client = await Clients.init({
      relayUrl: this.host.relayUrl(),
      projectId: '0'.repeat(32),
      metadata: {
        name,
        description: 'A wallet of the sandbox',
        url: `https://${this.id}.sandbox.test`,
        icons: [],
        redirect: { native: `${scheme}//` },
      },
      // Clients of one name would be one client, and several sandboxes may run side by side.
      customStoragePrefix: `sandbox-${++lastClient}`,
      // Otherwise a request that it ignores holds up all that follow.
      signConfig: { disableRequestQueue: true },
      logger: 'silent',
      telemetryEnabled: false,
    });
    // They would ask a host outside who the page is.
    client.core.verify.register = async () => '';
    client.core.verify.resolve = async () => undefined as never;
    // The library checks a session's end without looking at the outcome. Told of it twice, it would
    // fail where nobody can catch it, and end the process or the test.
    const engine = client.engine as unknown as Record<'isValidDisconnect', Check>;
    const check = engine.isValidDisconnect;
    engine.isValidDisconnect = (params) => {
      const outcome = check(params);
      outcome.catch(() => {});
      return outcome;
    };

    client.on('session_proposal', ({ id, params: { optionalNamespaces } }) =>
      this.consider(async (isApproved) => {
        if (!isApproved) return client.reject({ id, reason: REFUSED });
        const { chains = [], methods = [], events = [] } = optionalNamespaces.eip155 ?? {};
        const { chainId, address = this.address } = this.shown;
        this.shown = {};
        const chain = chainId ? `eip155:${chainId}` : chains[0]!;
        const accounts = [`${chain}:${getAddress(address)}`];
        const namespaces = { eip155: { chains: [chain], accounts, methods, events } };
        await client.approve({ id, namespaces });
      }),
    );
    client.on('session_request', ({ id, topic, params }) => {
      const request = params.request as WalletRequest;
      this.consider(
        async (isApproved) => {
          const signature = isApproved
            ? askWallet({ address: this.address, key: this.key }, request)
            : null;
          this.host.onRequest(this.id, request, signature);
          const answer = signature === null ? { error: REFUSED } : { result: signature };
          await client.respond({ topic, response: { id, jsonrpc: '2.0', ...answer } });
        },
        () => this.host.onRequest(this.id, request, null),
      );
    });
    return client;
  }

  private consider(answer: (isApproved: boolean) => Promise<void>, ignore = () => {}) {
    const verdict = this.verdicts.shift() ?? 'approve';
    if (verdict === 'ignore') return ignore();
    setTimeout(() => {
      if (!this.isClosed) this.attempt(() => answer(verdict === 'approve'));
    }, this.thinkingMs);
  }

  private attempt(work: () => Promise<unknown>) {
    work().catch((error: unknown) => {
      if (!this.isClosed) this.host.printFault(error);
    });
  }
}
