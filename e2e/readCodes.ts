import type { Download } from '@playwright/test';
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';

/** What the QR codes of a saved picture say. */
export async function readCodes(download: Download): Promise<string[]> {
  const picture = await readFile(await download.path());
  // Loaded as a module: here an import would be read as the other kind, which it isn't.
  const { prepareZXingModule, readBarcodes } = await import('zxing-wasm/reader');
  const wasm = createRequire(__filename).resolve('zxing-wasm/reader/zxing_reader.wasm');
  const wasmBinary = new Uint8Array(await readFile(wasm)).buffer;
  prepareZXingModule({ overrides: { wasmBinary } });
  const codes = await readBarcodes(new Blob([picture]));
  return codes.map(({ text }) => text);
}
