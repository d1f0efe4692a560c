/** `npm run watch-market -- BTC xyz:TSLA @107`: what the app would show, a line a second. */
import { watchMarkets, type MarketFigures } from './marketWatch';

const coins = process.argv.slice(2);
const port = process.env.SANDBOX_PORT ?? '8787';

if (coins.length === 0) {
  console.error('Name at least one coin: npm run watch-market -- BTC xyz:TSLA @107');
  process.exit(1);
}

const watch = watchMarkets(`http://127.0.0.1:${port}`, coins);
setInterval(() => {
  const time = new Date().toTimeString().slice(0, 8);
  for (const line of watch.news()) console.log(`${time} ! ${line}`);
  for (const figures of watch.figures()) console.log(`${time} ${lineOf(figures)}`);
}, 1000);

function lineOf({ coin, mark, mid, bid, ask, trade, candle }: MarketFigures): string {
  const bars = candle && [candle.open, candle.high, candle.low, candle.close];
  const cells = [
    coin.padEnd(Math.max(...coins.map(({ length }) => length))),
    `mark ${figure(mark)}`,
    `mid ${figure(mid)}`,
    `bid ${figure(bid)}`,
    `ask ${figure(ask)}`,
    `last ${figure(trade)}`,
    `1m ${bars ? bars.map(figure).join(' ') : '–'}`,
  ];
  return cells.join('  ');
}

const figure = (value: number | undefined) => String(value ?? '–').padEnd(9);
