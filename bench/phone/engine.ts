/*
 * Turns a TypeScript entry into one script and runs it on the Hermes command line. esbuild bundles
 * it with the host's globals in front, Babel then rewrites the classes, and the result waits in a
 * temporary folder until `dispose` removes it.
 */
import { transformAsync } from '@babel/core';
import { build } from 'esbuild';
import { execFileSync } from 'node:child_process';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const SYSTEM = process.platform === 'darwin' ? 'osx' : 'linux64';
export const ENGINE = `node_modules/hermes-engine-cli/${SYSTEM}-bin/hermes`;

/** What the app installs or the phone brings; the bare engine has neither. */
const HOST = `
  globalThis.TextDecoder = function () {};
  globalThis.TextEncoder = function () {};
  TextEncoder.prototype.encode = function (text) {
    return Uint8Array.from(unescape(encodeURIComponent(text)), function (c) { return c.charCodeAt(0); });
  };
  globalThis.crypto = {
    getRandomValues: function (bytes) { return bytes.fill(7); },
  };`;

/** Bundles a module that needs no React for the phone's engine. Each `run` is a fresh start. */
export async function prepareForPhone(entry: string) {
  // The banner stands before the bundled modules, so those that use these globals while loading
  // find them.
  const bundle = await build({
    entryPoints: [entry],
    bundle: true,
    write: false,
    format: 'iife',
    target: 'es2016',
    supported: { bigint: true },
    banner: { js: HOST },
  });
  const lowered = await transformAsync(bundle.outputFiles[0]!.text, {
    configFile: false,
    babelrc: false,
    compact: false,
    plugins: ['@babel/plugin-transform-classes'],
  });
  const folder = mkdtempSync(join(tmpdir(), 'phone-'));
  const script = join(folder, 'bundle.js');
  writeFileSync(script, lowered!.code!);
  return {
    // A new process for each call keeps no state from the last. Its whole output is parsed, so the
    // entry must print one JSON text and nothing else.
    run: (): unknown => JSON.parse(execFileSync(ENGINE, ['-O', script], { encoding: 'utf8' })),
    dispose: () => rmSync(folder, { recursive: true }),
  };
}
