/**
 * Keeps the library that draws the older screens' chart with the app.
 * `node scripts/copyChartCode.mjs` writes it to assets/chart/.
 */
import { mkdir, readFile, writeFile } from 'node:fs/promises';

const FILE = 'node_modules/lightweight-charts/dist/lightweight-charts.standalone.production.js';

const code = (await readFile(FILE, 'utf8')).trim();
if (/<\/script/i.test(code)) throw new Error('This code would end the script that holds it.');
await mkdir('assets/chart', { recursive: true });
await writeFile('assets/chart/library.json', `${JSON.stringify({ code }, null, 2)}\n`);
