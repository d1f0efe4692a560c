/** `node scripts/serve.mjs <folder> <port>`: a browser build, as its real host serves it. */
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import { extname, join, normalize } from 'node:path';
import { fileURLToPath } from 'node:url';

const TYPES = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript',
  '.css': 'text/css',
  '.json': 'application/json',
  '.png': 'image/png',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
  '.svg': 'image/svg+xml',
  '.wasm': 'application/wasm',
};

export function serve(folder, port) {
  const server = createServer(async (request, response) => {
    const path = pathOf(request.url);
    if (path === null) return response.writeHead(400).end();
    const file = await readFile(join(folder, path)).catch(() => null);
    // A path without a file is a route of the app: a reload there gets the start page.
    const body = file ?? (await readFile(join(folder, 'index.html')));
    response.writeHead(200, { 'Content-Type': TYPES[file ? extname(path) : '.html'] ?? '' });
    response.end(body);
  });
  return new Promise((resolve) => {
    server.listen(port, '127.0.0.1', () => resolve(server));
  });
}

/** Null for an address that means nothing, such as "/%". */
function pathOf(address) {
  try {
    return normalize(decodeURIComponent(new URL(address, 'http://host').pathname));
  } catch {
    return null;
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const [folder = 'dist/web-sandbox', port = '8090'] = process.argv.slice(2);
  void serve(folder, Number(port)).then(() => {
    console.log(`${folder} is served at http://127.0.0.1:${port}`);
  });
}
