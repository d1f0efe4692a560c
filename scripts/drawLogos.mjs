/**
 * Draws the logos that come with the app, from two free sets of drawings: token-branded for coins
 * and networks, simple-icons for companies. `node scripts/drawLogos.mjs` writes the pictures to
 * assets/, and tables of those for markets to src/markets/icons/logoPictures.ts.
 *
 * A ticker may mean another coin in such a set: look at each picture before it is added.
 */
import { mkdir, readFile, rm, writeFile } from 'node:fs/promises';
import { chromium } from 'playwright';
import * as companies from 'simple-icons';
import { format, resolveConfig } from 'prettier';
import { findBrowser } from './browser.mjs';

/** Sharp at 40 points on a phone with three pixels a point. */
const SIZE = 120;
const TABLES = 'src/markets/icons/logoPictures.ts';

/** Drawn under their own ticker, on a ground of their own. */
const COINS_BY_TICKER = `
  AAVE ADA ALGO APE ATOM AVAX BCH BNB BSV BTC COMP CRV DASH DOT ETH FET FIL FOGO GALA HBAR ICP INJ
  JUP KAS LDO LINEA LINK LTC MEME MNT NEAR OP PAXG PENDLE PEPE POL RUNE SEI SHIB SOL SOPH SPX
  STABLE SUI TIA TRX UNI USDC XLM XMR XRP ZEC`
  .trim()
  .split(/\s+/);

/** The name of the drawing, and the ground of one that has none. */
const OTHER_COINS = {
  APT: ['aptos'],
  ARB: ['arbitrum', '#213147'],
  BONK: ['bonk', '#FBE304'],
  DOGE: ['doge', '#C2A633'],
  HYPE: ['hyper-evm'],
  MEGA: ['mega-eth'],
  MON: ['monad'],
  RENDER: ['rndr'],
  S: ['s', '#FFFFFF'],
  STRK: ['starknet'],
  STX: ['stacks'],
  XPL: ['plasma'],
  ZETA: ['zeta', '#FFFFFF'],
  ZK: ['zksync'],
};

const STOCKS = {
  AAPL: 'Apple',
  AMD: 'Amd',
  ARM: 'Arm',
  AVGO: 'Broadcom',
  BABA: 'Alibabadotcom',
  BB: 'Blackberry',
  COIN: 'Coinbase',
  CRCL: 'Circle',
  DELL: 'Dell',
  EBAY: 'Ebay',
  GEV: 'Generalelectric',
  GOOGL: 'Google',
  HOOD: 'Robinhood',
  HYUNDAI: 'Hyundai',
  INTC: 'Intel',
  META: 'Meta',
  MINIMAX: 'Minimax',
  NET: 'Cloudflare',
  NFLX: 'Netflix',
  NVDA: 'Nvidia',
  PLTR: 'Palantir',
  QCOM: 'Qualcomm',
  RDDT: 'Reddit',
  SMSN: 'Samsung',
  SPCX: 'Spacex',
  TSLA: 'Tesla',
  ZHIPU: 'Zdotai',
  ZM: 'Zoom',
};

const { icons, aliases } = JSON.parse(
  await readFile('node_modules/@iconify-json/token-branded/icons.json', 'utf8'),
);

const picture = (body, ground = 'none') => `
  <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" width="${SIZE}" height="${SIZE}">
    <rect width="24" height="24" fill="${ground}"/>${body}
  </svg>`;

function coin(name, ground) {
  const drawing = ground ? name : `${name}-background`;
  const icon = icons[drawing] ?? icons[aliases[drawing]?.parent];
  if (!icon) throw new Error(`There is no drawing ${drawing}.`);
  return picture(ground ? `<g class="fitted">${icon.body}</g>` : icon.body, ground);
}

function company(name) {
  const { hex, path } = companies[`si${name}`];
  const [red, green, blue] = hex.match(/../g).map((channel) => parseInt(channel, 16));
  const isLight = red * 0.3 + green * 0.59 + blue * 0.11 > 150;
  const glyph = `<path class="fitted" d="${path}" fill="${isLight ? '#000' : '#FFF'}"/>`;
  return picture(glyph, `#${hex}`);
}

/** In the page: as large as its corners allow in a circle, so that a name is not lost in it. */
function fit() {
  for (const glyph of document.querySelectorAll('.fitted')) {
    const { x, y, width, height } = glyph.getBBox();
    const scale = (24 * 0.86) / Math.hypot(width, height);
    const center = `${-x - width / 2} ${-y - height / 2}`;
    glyph.setAttribute('transform', `translate(12 12) scale(${scale}) translate(${center})`);
  }
}

const tables = {
  coins: {
    ...Object.fromEntries(COINS_BY_TICKER.map((ticker) => [ticker, coin(ticker.toLowerCase())])),
    ...Object.fromEntries(
      Object.entries(OTHER_COINS).map(([ticker, drawing]) => [ticker, coin(...drawing)]),
    ),
  },
  stocks: Object.fromEntries(
    Object.entries(STOCKS).map(([ticker, name]) => [ticker, company(name)]),
  ),
  networks: { arbitrum: coin('arbitrum-one'), hyperliquid: coin('hyper-evm') },
};

const browser = await chromium.launch({ executablePath: findBrowser() ?? undefined });
const page = await browser.newPage({ viewport: { width: SIZE, height: SIZE } });
for (const [folder, pictures] of Object.entries(tables)) {
  await rm(`assets/${folder}`, { recursive: true, force: true });
  await mkdir(`assets/${folder}`, { recursive: true });
  for (const [ticker, svg] of Object.entries(pictures)) {
    await page.setContent(`<style>body{margin:0}svg{display:block}</style>${svg}`);
    await page.evaluate(fit);
    await page.screenshot({ path: `assets/${folder}/${ticker}.png` });
  }
}
await browser.close();

const tickersOf = (folder) => Object.keys(tables[folder]).sort();
const imports = (folder) =>
  tickersOf(folder).map(
    (ticker) => `import ${folder}${ticker} from '../../../assets/${folder}/${ticker}.png';`,
  );
const table = (folder) =>
  `known({ ${tickersOf(folder).map((ticker) => `${ticker}: ${folder}${ticker}`)} })`;

const code = `
// Written by scripts/drawLogos.mjs.
import type { ImageSourcePropType } from 'react-native';
${[...imports('coins'), ...imports('stocks')].join('\n')}

type Pictures = Readonly<Record<string, ImageSourcePropType>>;

/** Each bundler has its own word for a picture, and images take them all. */
const known = (pictures: Record<string, unknown>) => pictures as Pictures;

/** Of main-dex coins, by asset. */
export const COIN_ICONS = ${table('coins')};

/** Of companies on builder dexes, by asset. */
export const STOCK_ICONS = ${table('stocks')};
`;
await writeFile(TABLES, await format(code, { ...(await resolveConfig(TABLES)), filepath: TABLES }));
