/**
 * `npm run watch-account -- trader@example.org`, or an address: what the app would know of the
 * account, then a line for every change with what made the app look, and each minute what that has
 * cost. Enter reads everything anew.
 */
import { fmtSignedUsd } from '@/lib/numberFormat';
import { VENUE_IP_WEIGHT_PER_MINUTE } from '@/venue/connection/requestBudget';
import type { UserFill } from '@/venue/history/fills';
import { watchAccount, type AccountFacts } from './accountWatch';

const FILLS = 5;

async function main() {
  const [who] = process.argv.slice(2);
  if (!who) throw new Error('Say who: npm run watch-account -- trader@example.org');
  const port = Number(process.env.SANDBOX_PORT ?? 8787);
  const { address, dexes } = await find(who, process.env.SANDBOX_CONTROL_PORT ?? port + 1);

  const watch = watchAccount(`http://127.0.0.1:${port}`, address, dexes, {
    onWhole: (facts) => void showAll(facts),
    onChange(name, now, before, cause) {
      say(
        `${cause}: ${name} ${now === undefined ? 'is gone' : now}${before ? ` (was ${before})` : ''}`,
      );
    },
    onFill: (fill) => say(`event: ${lineOf(fill)}`),
    onMinute(reads, weight) {
      const times = [...reads].map(([type, count]) => `${count} × ${type}`).join(', ');
      say(
        `last minute: weight ${weight} of ${VENUE_IP_WEIGHT_PER_MINUTE} for ${times || 'nothing'}`,
      );
    },
  });

  async function showAll(facts: AccountFacts) {
    const fills = await watch.lastFills(FILLS).then(
      (rows) => rows.map(lineOf),
      (error: Error) => [`fills cannot be read: ${error.message}`],
    );
    const width = Math.max(...[...facts.keys()].map(({ length }) => length));
    console.log(`\n${who} ${address}`);
    for (const [name, value] of facts) console.log(`  ${name.padEnd(width)}  ${value}`);
    for (const fill of fills) console.log(`  ${fill}`);
    console.log('');
  }

  process.stdin.on('data', watch.readAll);
}

/** The sandbox knows whose address it is, and which dexes there are. */
async function find(who: string, controlPort: string | number) {
  const whom = who.includes('@') ? { email: who } : { address: who };
  const answer = await fetch(`http://127.0.0.1:${controlPort}/control/state`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(whom),
  }).catch(() => {
    throw new Error(`No sandbox answers at port ${controlPort}: start one with npm run sandbox`);
  });
  if (!answer.ok) throw new Error(`The sandbox does not know "${who}": ${await answer.text()}`);
  const { address, venue } = (await answer.json()) as {
    address: string;
    venue: { perp: Record<string, unknown> } | null;
  };
  return { address, dexes: Object.keys(venue?.perp ?? {}).filter(Boolean) };
}

const say = (line: string) => console.log(`${new Date().toTimeString().slice(0, 8)} ${line}`);

const lineOf = ({ time, dir, sz, coin, px, closedPnl }: UserFill) =>
  `fill ${new Date(time).toISOString().slice(0, 19)} ${dir} ${sz} ${coin} at ${px}, profit ${fmtSignedUsd(closedPnl)}`;

main().catch((error: unknown) => {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
});
