import { build, type PluginBuild } from 'esbuild';
import { createRequire } from 'node:module';
import { afterEach, expect, test, vi } from 'vitest';
import { PrivyErrorCode, tempo, tempoModerato } from './loginStandIns';

const { resolver } = createRequire(import.meta.url)('../../../metro.config.js') as {
  resolver: { resolveRequest: (context: object, name: string, platform: string) => Resolved };
};
type Resolved = { filePath: string } | null;

/** Bundles modules of the login client with what the phone's bundler gives them. */
async function bundleOf(entryPoints: string[], isOutside: (name: string) => boolean) {
  const replaced: string[] = [];
  const asOnThePhone = ({ onResolve }: PluginBuild) =>
    onResolve({ filter: /^[^./]/ }, ({ path, importer }) => {
      const context = { originModulePath: importer, resolveRequest: () => null };
      const given = resolver.resolveRequest(context, path, 'android');
      if (given) replaced.push(path);
      return given ? { path: given.filePath } : isOutside(path) ? { external: true } : undefined;
    });
  const { outputFiles } = await build({
    entryPoints,
    bundle: true,
    write: false,
    outdir: 'nowhere',
    format: 'esm',
    plugins: [{ name: 'as-on-the-phone', setup: asOnThePhone }],
  });
  return { replaced, code: outputFiles[0]!.text };
}

afterEach(() => vi.unstubAllGlobals());

test('the login client finds all that it imports', async () => {
  // Fails for a name that a module does not export.
  const { replaced } = await bundleOf(
    ['@privy-io/expo', '@privy-io/expo/passkey'],
    (name) => !/^(@privy-io|@noble)\//.test(name) && !name.startsWith('@/'),
  );
  expect(replaced).toEqual(
    expect.arrayContaining(['jose', 'viem', 'viem/utils', 'viem/chains', 'libphonenumber-js/min']),
  );
});

test('what the login client compares with is as in its libraries', async () => {
  const [errors, chains] = await Promise.all([import('@privy-io/api-base'), import('viem/chains')]);
  expect(errors.PrivyErrorCode).toMatchObject(PrivyErrorCode);
  expect([tempo.id, tempoModerato.id]).toEqual([chains.tempo.id, chains.tempoModerato.id]);
});

test('a wallet of the login service signs what the app gives it', async () => {
  const { code } = await bundleOf(['@privy-io/js-sdk-core'], () => false);
  const { default: Client, InMemoryCache } = (await import(
    `data:text/javascript;base64,${Buffer.from(code).toString('base64')}`
  )) as LoginClient;

  const posted: object[] = [];
  vi.stubGlobal('fetch', async (input: Request | string, init?: RequestInit) => {
    const request = new Request(input, init);
    if (!request.url.endsWith('/rpc')) return Response.json({});
    const { method, params } = (await request.json()) as { method: string; params: object };
    posted.push({ params, signed: request.headers.get('privy-authorization-signature') });
    return Response.json({ method, data: { signature: '0xabcd' } });
  });

  const storage = new InMemoryCache();
  storage.put('privy:token', tokenOf({ sub: 'Ünal', exp: Date.now() / 1000 + 3600 }));
  const client = new Client({ appId: 'a'.repeat(25), storage });
  // The service's own page, which holds the user's key, signs the request itself.
  client.setMessagePoster({
    postMessage(text) {
      const { id, event, data } = JSON.parse(text) as PageMessage;
      const request = Buffer.from(data.message ?? '', 'base64').toString();
      const signature =
        request && (JSON.parse(request) as { body: { method: string } }).body.method;
      queueMicrotask(() => client.embeddedWallet.onMessage({ id, event, data: { signature } }));
    },
  });

  const address = `0x${'a'.repeat(40)}`;
  const wallet = { id: 'w', address, recovery_method: 'privy-v2', chain_type: 'ethereum' };
  const provider = await client.embeddedWallet.getEthereumProvider({ wallet, entropyId: address });
  const document = { types: {}, primaryType: 'A', domain: {}, message: { text: 'é' } };
  const ask = (method: string, params: string[]) => provider.request({ method, params });

  expect(await ask('eth_accounts', [])).toEqual([address]);
  expect(await ask('personal_sign', ['0x6869', address])).toBe('0xabcd');
  expect(await ask('eth_signTypedData_v4', [address, JSON.stringify(document)])).toBe('0xabcd');
  expect(posted).toEqual([
    { params: { message: '6869', encoding: 'hex' }, signed: 'personal_sign' },
    {
      params: { typed_data: { ...document, primary_type: 'A', primaryType: undefined } },
      signed: 'eth_signTypedData_v4',
    },
  ]);
});

const tokenOf = (claims: object) =>
  [{}, claims, {}].map((part) => Buffer.from(JSON.stringify(part)).toString('base64url')).join('.');

interface PageMessage {
  id: string;
  event: string;
  data: { message?: string };
}

interface LoginClient {
  InMemoryCache: new () => { put: (key: string, value: string) => void };
  default: new (options: object) => {
    setMessagePoster: (poster: { postMessage: (text: string) => void }) => void;
    embeddedWallet: {
      onMessage: (message: object) => void;
      getEthereumProvider: (of: object) => Promise<{ request: (call: object) => Promise<unknown> }>;
    };
  };
}
