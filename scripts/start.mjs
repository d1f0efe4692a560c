/** `npm start`: the sandbox and the app in a browser, both on this machine. */
import { spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { installPackages } from './install.mjs';
import { profileEnvironment } from './profile.mjs';

const APP_PORT = Number(process.env.APP_PORT ?? 8081);
const SANDBOX_PORT = Number(process.env.SANDBOX_PORT ?? 8787);
const CONTROL_PORT = Number(process.env.SANDBOX_CONTROL_PORT ?? SANDBOX_PORT + 1);

/** All that was started, so that all of it ends together. */
const children = [];

async function main() {
  await claimPort(APP_PORT, 'APP_PORT');
  await claimPort(SANDBOX_PORT, 'SANDBOX_PORT');
  await claimPort(CONTROL_PORT, 'SANDBOX_CONTROL_PORT');
  installPackages();

  start('node_modules/.bin/tsx', ['sandbox/main.ts'], {
    ...process.env,
    SANDBOX_PORT: String(SANDBOX_PORT),
    SANDBOX_CONTROL_PORT: String(CONTROL_PORT),
  });
  await answers(`http://127.0.0.1:${SANDBOX_PORT}/health`);

  start('node_modules/.bin/expo', ['start', '--port', String(APP_PORT)], {
    ...profileEnvironment('sandbox'),
    EXPO_PUBLIC_API_BASE_URL: `http://127.0.0.1:${SANDBOX_PORT}`,
  });
  const address = `http://localhost:${APP_PORT}`;
  await answers(`${address}/status`);
  console.log(`\nVorlo runs at ${address}   (Ctrl-C ends everything)\n`);
}

function start(program, args, env) {
  const child = spawn(program, args, { stdio: ['ignore', 'inherit', 'inherit'], env });
  children.push(child);
  child.on('exit', (code) => end(code ?? 1));
}

function end(code) {
  for (const child of children) child.kill('SIGTERM');
  process.exit(code);
}

/** Tells of a taken port before anything is installed or started. */
async function claimPort(port, setting) {
  // Many development servers listen at one of the two alone.
  for (const host of ['127.0.0.1', '::1']) {
    if (await isTaken(port, host)) {
      throw new Error(`Port ${port} is taken: end what uses it, or set ${setting}.`);
    }
  }
}

function isTaken(port, host) {
  return new Promise((resolve) => {
    const server = createServer();
    // Any other failure is no neighbour: a machine without IPv6 has no second address.
    server.on('error', ({ code }) => resolve(code === 'EADDRINUSE'));
    server.listen(port, host, () => server.close(() => resolve(false)));
  });
}

async function answers(url) {
  for (;;) {
    const answer = await fetch(url).catch(() => null);
    if (answer?.ok) return;
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
}

process.on('SIGINT', () => end(0));
process.on('SIGTERM', () => end(0));
main().catch((error) => {
  console.error(error.message);
  end(1);
});
