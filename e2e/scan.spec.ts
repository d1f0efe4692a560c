import { rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { create } from 'qrcode';
import { findBrowser } from '../scripts/browser.mjs';
import { expect, test } from './desk';

const FRIEND = '0x1f9840a85d5aF5bf1D1762F925BDADdC4201F984';
const TRON = 'TJRabPrwbZy45sbavfcjinPJC18kjpRTv8';

const WIDTH = 320;
const HEIGHT = 240;
const SQUARE_PX = 6;

/** One picture of a film: the brightness of each point, and no colours. */
function pictureOf(code: string): Buffer {
  const { data, size } = create(code, { errorCorrectionLevel: 'M' }).modules;
  const light = Buffer.alloc(WIDTH * HEIGHT, 235);
  const left = Math.floor((WIDTH - size * SQUARE_PX) / 2);
  const top = Math.floor((HEIGHT - size * SQUARE_PX) / 2);
  for (let y = 0; y < size * SQUARE_PX; y++) {
    for (let x = 0; x < size * SQUARE_PX; x++) {
      const at = Math.floor(y / SQUARE_PX) * size + Math.floor(x / SQUARE_PX);
      if (data[at]) light[(top + y) * WIDTH + left + x] = 16;
    }
  }
  return Buffer.concat([Buffer.from('FRAME\n'), light, Buffer.alloc((WIDTH * HEIGHT) / 2, 128)]);
}

/** What the browser takes for its camera, and plays again and again. */
const FILM = join(tmpdir(), `codes-${process.pid}.y4m`);
const filmOf = (code: string) =>
  Buffer.concat([
    Buffer.from(`YUV4MPEG2 W${WIDTH} H${HEIGHT} F5:1 Ip A1:1 C420jpeg\n`),
    ...Array<Buffer>(5).fill(pictureOf(code)),
  ]);
writeFileSync(FILM, filmOf(TRON));
process.on('exit', () => rmSync(FILM, { force: true }));
/** Into the same file, which the browser holds open. */
const hold = (code: string) => writeFileSync(FILM, filmOf(code), { flag: 'r+' });

test.use({
  launchOptions: {
    executablePath: findBrowser() ?? undefined,
    args: ['--use-fake-device-for-media-stream', `--use-file-for-fake-video-capture=${FILM}`],
  },
});

test('a code of another network is refused, and the next good one is taken', async ({
  context,
  desk,
  openApp,
}) => {
  await context.grantPermissions(['camera']);
  const asked: string[] = [];
  desk.page.on('request', (request) => asked.push(new URL(request.url()).hostname));
  hold(TRON);
  await openApp('/qwithdraw');
  await desk.button('Scan a QR code').click();
  await expect(desk.page.getByText('That address is for another network.')).toBeVisible();
  hold(FRIEND);
  await expect(desk.box('Address')).toHaveValue(FRIEND);
  await expect(desk.page.getByText('Point the camera')).toBeHidden();
  expect(new Set(asked.filter(Boolean))).toEqual(new Set(['127.0.0.1']));
});

test('without the camera the scanner says why', async ({ desk, openApp }) => {
  await openApp('/qwithdraw');
  await desk.button('Scan a QR code').click();
  await expect(desk.page.getByText('Camera access is off.')).toBeVisible();
  await desk.button('Cancel').click();
  await expect(desk.box('Address')).toBeVisible();
});
