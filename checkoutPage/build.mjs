/** `npm ci && npm run build` in this folder writes the code of the card checkout's page anew. */
import { mkdirSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';

const here = (path) => fileURLToPath(new URL(path, import.meta.url));

const KIT = /^@crossmint\/client-sdk-react-ui$/;

/** Serves payments in crypto, which the page does not offer, and would be twenty times the rest. */
const withoutCryptoPayments = {
  name: 'without-crypto-payments',
  setup({ onLoad }) {
    onLoad({ filter: /[\\/]CryptoWalletConnectionHandler\.js$/ }, () => ({
      contents: 'export const CryptoWalletConnectionHandler = () => null;',
    }));
  },
};

const standIn = {
  name: 'stand-in',
  setup({ onResolve }) {
    onResolve({ filter: KIT }, () => ({ path: here('standIn.jsx') }));
  },
};

/** @param connect where the page may send requests: the kit's are nothing but logs */
async function write(name, plugin, connect) {
  const { outputFiles } = await build({
    entryPoints: [here('page.jsx')],
    absWorkingDir: here('.'),
    plugins: [plugin],
    bundle: true,
    write: false,
    minify: true,
    charset: 'ascii',
    format: 'iife',
    target: 'es2019',
    jsx: 'automatic',
    define: { 'process.env.NODE_ENV': '"production"', global: 'globalThis' },
    external: ['crypto'], // asked for where a browser has none
  });
  const code = outputFiles[0].text.trim();
  if (/<\/script/i.test(code)) throw new Error('This code would end the script that holds it.');
  const folder = here('../assets/checkout');
  mkdirSync(folder, { recursive: true });
  writeFileSync(`${folder}/${name}.json`, `${JSON.stringify({ connect, code }, null, 2)}\n`);
  console.log(`${name}: ${code.length} bytes`);
}

await write('page', withoutCryptoPayments, "'none'");
await write('sandboxPage', standIn, 'http:');
