import { build } from 'esbuild';
import { createRequire } from 'node:module';
import { expect, test } from 'vitest';

const require = createRequire(import.meta.url);

interface Resolved {
  filePath: string;
}
type Resolve = (context: object, name: string, platform: string) => Resolved;

test('the login client finds all that it imports from the chain library', async () => {
  const { resolver } = require('../../../metro.config.js') as {
    resolver: { resolveRequest: Resolve };
  };
  const library = (_: unknown, name: string): Resolved => ({
    filePath: require.resolve(name).replace('_cjs', '_esm'),
  });
  const asked: string[] = [];

  // A name that a module doesn't export is an error here.
  const { errors } = await build({
    entryPoints: ['@privy-io/expo', '@privy-io/expo/passkey'],
    bundle: true,
    write: false,
    outdir: 'nowhere',
    format: 'esm',
    plugins: [
      {
        name: 'as-on-the-phone',
        setup({ onResolve }) {
          onResolve({ filter: /^[^./]/ }, ({ path, importer }) => {
            if (path.startsWith('@privy-io/')) return undefined;
            if (!/^viem(\/|$)/.test(path)) return { external: true };
            asked.push(path);
            const context = { originModulePath: importer, resolveRequest: library };
            return { path: resolver.resolveRequest(context, path, 'android').filePath };
          });
        },
      },
    ],
  });

  expect(errors).toEqual([]);
  expect(asked).toEqual(expect.arrayContaining(['viem', 'viem/chains', 'viem/utils']));
});
