/** `npm run bench`: one line a figure. `npm run bench -- <word>` runs those whose name holds it. */
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { readdirSync } from 'node:fs';
import type { Bench } from '../bench/bench';

/** The exit code of a figure above its mark. */
const OVER = 3;

async function measureAll(word = '') {
  const files = readdirSync('bench').filter((file) => /(?<!^bench)\.tsx?$/.test(file));
  const names: string[] = [];
  for (const file of files) {
    for (const { name } of await benchesOf(file)) {
      names.push(name);
      if (!name.includes(word)) continue;
      // On a busy machine one engine in many is slow throughout: what is truly too high is so twice.
      let code = await inOwnEngine(file, name);
      if (code === OVER) code = await inOwnEngine(file, name);
      if (code !== 0 && code !== OVER) process.exitCode = 1;
    }
  }
  if (!names.some((name) => name.includes(word))) {
    console.log(`No figure "${word}": ${names.join(', ')}.`);
  }
}

/** What ran before would make a figure quicker or slower. Answers the exit code. */
async function inOwnEngine(file: string, name: string): Promise<number | null> {
  const [code] = (await once(fork(__filename, [file, name]), 'exit')) as [number | null];
  return code;
}

async function measureOne(file: string, wanted: string) {
  const { name, mark, measure } = (await benchesOf(file)).find(({ name }) => name === wanted)!;
  const ratio = await measure();
  const verdict = ratio <= mark ? '' : '  over';
  console.log(`${name.padEnd(56)} ${ratio.toFixed(2).padStart(7)}  mark ${mark}${verdict}`);
  process.exit(ratio <= mark ? 0 : OVER); // Some leave a server or a timer behind.
}

const benchesOf = async (file: string) =>
  ((await import(`../bench/${file}`)) as { default: Bench[] }).default;

const [first, name] = process.argv.slice(2);
void (first && name ? measureOne(first, name) : measureAll(first));
