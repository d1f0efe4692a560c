/**
 * Draws the app's icon and splash image: a lightning flash in the accent colour.
 * `node scripts/drawIcons.mjs` writes them to assets/.
 */
import { mkdir } from 'node:fs/promises';
import { chromium } from 'playwright';
import { findBrowser } from './browser.mjs';

const BACKGROUND = '#181A20';
const FLASH = '<path d="M58 8 L24 56 H46 L40 92 L76 42 H53 Z" fill="#3EFFDC"/>';

const drawing = (scale, background) => `
  <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100" width="1024" height="1024">
    ${background ? `<rect width="100" height="100" fill="${background}"/>` : ''}
    <g transform="translate(50 50) scale(${scale}) translate(-50 -50)">${FLASH}</g>
  </svg>`;

const images = {
  'icon.png': drawing(0.66, BACKGROUND),
  // Android cuts an adaptive icon to the middle two thirds.
  'icon-foreground.png': drawing(0.5),
  'splash.png': drawing(0.9),
};

const browser = await chromium.launch({ executablePath: findBrowser() ?? undefined });
const page = await browser.newPage({ viewport: { width: 1024, height: 1024 } });
await mkdir('assets', { recursive: true });
for (const [name, svg] of Object.entries(images)) {
  await page.setContent(
    `<style>body{margin:0;background:transparent}svg{display:block}</style>${svg}`,
  );
  await page.screenshot({ path: `assets/${name}`, omitBackground: true });
}
await browser.close();
