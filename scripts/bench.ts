/** `npm run bench`: one line a figure. `npm run bench -- <word>` runs those whose name holds it. */
import { readdirSync } from 'node:fs';
import type { Bench } from '../bench/bench';

async function main(word = '') {
  const files = readdirSync('bench').filter((file) => /(?<!^bench)\.tsx?$/.test(file));
  const names: string[] = [];
  const { fetch } = globalThis;
  for (const file of files) {
    const { default: benches } = (await import(`../bench/${file}`)) as { default: Bench[] };
    for (const { name, mark, measure } of benches) {
      names.push(name);
      if (!name.includes(word)) continue;
      globalThis.fetch = fetch; // the last one may have put its own in its place
      const ratio = await measure();
      const verdict = ratio <= mark ? '' : '  over';
      console.log(`${name.padEnd(56)} ${ratio.toFixed(2).padStart(7)}  mark ${mark}${verdict}`);
    }
  }
  if (!names.some((name) => name.includes(word))) {
    console.log(`No figure "${word}": ${names.join(', ')}.`);
  }
}

void main(process.argv[2]);
