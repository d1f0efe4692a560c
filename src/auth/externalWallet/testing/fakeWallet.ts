import { privateKeyToAccount, type PrivateKeyAccount } from 'viem/accounts';
import type { Hex } from '@/lib/hex';

interface Request {
  method: string;
  params: string[];
}

export const OWNER = privateKeyToAccount(`0x${'1'.repeat(64)}`);
export const STRANGER = privateKeyToAccount(`0x${'2'.repeat(64)}`);

const AGREED = {
  accounts: [`eip155:421614:${OWNER.address}`],
  methods: ['personal_sign', 'eth_signTypedData_v4'],
};

/** Signs as a wallet app does, whatever it is shown. */
export const signWith =
  (account: PrivateKeyAccount) =>
  async ({ method, params }: Request): Promise<unknown> =>
    method === 'personal_sign'
      ? account.signMessage({ message: { raw: params[0] as Hex } })
      : account.signTypedData(JSON.parse(params[1]!));

/** The wallet app of `OWNER`, and between it and the app a client without a network. */
export const fakeWallet = {
  /** What its user agrees to when the app wants to connect. */
  agreed: AGREED,
  /** Asked for each signature. */
  answer: signWith(OWNER),
  asked: [] as Request[],
  /** Sessions that the client knows. */
  topics: [] as string[],
  /** Links that were opened, oldest first. */
  links: [] as string[],

  reset() {
    Object.assign(this, {
      agreed: AGREED,
      answer: signWith(OWNER),
      asked: [],
      topics: [],
      links: [],
    });
  },
  /** What the client reports by itself. */
  report(event: string, details: object) {
    for (const hear of listeners.get(event) ?? []) hear(details);
  },
};

const listeners = new Map<string, Set<(details: object) => void>>();
let lastTopic = 0;

const client = {
  core: { relayer: { restartTransport: async () => {} } },
  session: {
    get keys() {
      return fakeWallet.topics;
    },
  },
  on: (event: string, hear: (details: object) => void) =>
    void listeners.set(event, (listeners.get(event) ?? new Set()).add(hear)),
  off: (event: string, hear: (details: object) => void) => listeners.get(event)?.delete(hear),
  connect: async () => ({
    uri: 'wc:1@2?key=a',
    async approval() {
      const topic = `topic ${++lastTopic}`;
      fakeWallet.topics.push(topic);
      return {
        topic,
        expiry: 4_000_000_000,
        namespaces: { eip155: fakeWallet.agreed },
        peer: { metadata: { name: 'MetaMask', redirect: { native: 'metamask://' } } },
      };
    },
  }),
  async request({ request }: { request: Request }) {
    fakeWallet.asked.push(request);
    fakeWallet.report('session_request_sent', { request });
    return fakeWallet.answer(request);
  },
  async disconnect({ topic }: { topic: string }) {
    fakeWallet.topics = fakeWallet.topics.filter((known) => known !== topic);
  },
};

/** In place of `signClient`. */
export const loadSignClient = async () => ({ init: async () => client });

/** The next three in place of `walletPeers`. */
export const PEER_OPTIONS = {};
export const adaptClient = undefined;
export const openWalletLink = async (link: string) => void fakeWallet.links.push(link);
