import { transformAsync } from '@babel/core';
import { transform } from 'esbuild';
import { execFileSync } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { ENGINE } from './engine';

const STARTS = 15;

/**
 * Milliseconds from the first line of a phone's bundle to the end of its last, in the quickest start.
 * Real are the engine, its bytecode, and all modules that run before the first page, the login client
 * among them. The native side is a stand-in, so nothing is drawn; and the code is lowered for an older
 * engine.
 */
export async function phoneStart(build: string): Promise<number> {
  const bundles = join(build, '_expo/static/js/android');
  const bundle = readdirSync(bundles).find((name) => name.endsWith('.js'))!;
  const app = await lowered(readFileSync(join(bundles, bundle), 'utf8'));
  const standIns = await lowered(readFileSync('bench/phone/standIns.js', 'utf8'));

  const folder = mkdtempSync(join(tmpdir(), 'phone-start-'));
  const [script, bytecode] = [join(folder, 'start.js'), join(folder, 'start.hbc')];
  writeFileSync(script, `${standIns}\n${app}\nprint('took ' + (Date.now() - startedAt));`);
  execFileSync(ENGINE, ['-O', '-w', '-emit-binary', '-out', bytecode, script]);
  const times = Array.from({ length: STARTS }, () => {
    const said = execFileSync(ENGINE, [bytecode], { encoding: 'utf8' });
    return Number(/^took (\d+)$/m.exec(said)?.[1]);
  });
  rmSync(folder, { recursive: true });
  return Math.min(...times);
}

async function lowered(code: string): Promise<string> {
  const plain = await transform(code, {
    target: 'es2016',
    supported: { bigint: true, 'regexp-named-capture-groups': true },
    minifyWhitespace: true,
  });
  const classless = await transformAsync(plain.code, {
    configFile: false,
    babelrc: false,
    compact: true,
    sourceType: 'script',
    plugins: [
      '@babel/plugin-transform-classes',
      '@babel/plugin-transform-named-capturing-groups-regex',
    ],
  });
  return classless!.code!;
}
