import { transformAsync } from '@babel/core';
import { transform } from 'esbuild';
import { execFileSync } from 'node:child_process';
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { ENGINE } from './engine';

const STARTS = 30;

/**
 * Milliseconds from the first line of a phone's bundle to the end of its last, in the quickest start
 * of each build. They start by turns: what else the machine does slows them alike.
 * Real are the engine, its bytecode, and all modules that run before the first page, the login client
 * among them. The native side is a stand-in, so nothing is drawn; and the code is lowered for an older
 * engine.
 */
export async function phoneStarts(builds: string[]): Promise<number[]> {
  const folder = mkdtempSync(join(tmpdir(), 'phone-start-'));
  const scripts: string[] = [];
  for (const build of builds)
    scripts.push(await compiled(build, join(folder, `${scripts.length}`)));
  const quickest = builds.map(() => Infinity);
  for (let start = 0; start < STARTS; start++) {
    scripts.forEach((script, index) => {
      const said = execFileSync(ENGINE, [script], { encoding: 'utf8' });
      const took = Number(/^took (\d+)$/m.exec(said)?.[1]);
      quickest[index] = Math.min(quickest[index]!, took);
    });
  }
  rmSync(folder, { recursive: true });
  return quickest;
}

/** Writes the engine's bytecode of a build, and answers where it lies. */
async function compiled(build: string, place: string): Promise<string> {
  const bundles = join(build, '_expo/static/js/android');
  const bundle = readdirSync(bundles).find((name) => name.endsWith('.js'))!;
  const app = await lowered(readFileSync(join(bundles, bundle), 'utf8'));
  const standIns = await lowered(readFileSync('bench/phone/standIns.js', 'utf8'));

  const [script, bytecode] = [`${place}.js`, `${place}.hbc`];
  writeFileSync(script, `${standIns}\n${app}\nprint('took ' + (Date.now() - startedAt));`);
  execFileSync(ENGINE, ['-O', '-w', '-emit-binary', '-out', bytecode, script]);
  return bytecode;
}

async function lowered(code: string): Promise<string> {
  const plain = await transform(code, {
    target: 'es2016',
    supported: {
      bigint: true,
      'regexp-named-capture-groups': true,
      'regexp-unicode-property-escapes': true,
    },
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
      '@babel/plugin-transform-unicode-regex',
    ],
  });
  return classless!.code!;
}
