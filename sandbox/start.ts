import { getRequestListener, type HttpBindings } from '@hono/node-server';
import type { Hono } from 'hono';
import { createServer, type Server } from 'node:http';
import { advanceBackend } from './backend/clockwork';
import { addressOf, derivedKey } from './keys';
import { createControlApp } from './server/control';
import { listen, shut } from './server/listen';
import { createMainApp } from './server/mainApp';
import { Streams } from './server/streams';
import { World, type WorldOptions } from './world';

const LOOPBACK = '127.0.0.1';
const TICK_MS = 500;

type Bound = { Bindings: HttpBindings };

export interface SandboxOptions extends Partial<WorldOptions> {
  /** 0, as without one: any free port. */
  port?: number;
  controlPort?: number;
  /** The same peers once more, for a build with an account host of its own. */
  secondPort?: number;
  /** Serves the local network too, for a phone. The control port never does. */
  isOpenToNetwork?: boolean;
  /** False: the world moves only with `tick`. */
  isTicking?: boolean;
}

export interface Sandbox {
  origin: string;
  port: number;
  controlOrigin: string;
  controlPort: number;
  secondOrigin: string | null;
  world: World;
  /** Fills, triggers, funding and streams up to now. */
  tick(): void;
  close(): Promise<void>;
}

/** Several may run side by side in one process: they share nothing. */
export async function startSandbox(options: SandboxOptions = {}): Promise<Sandbox> {
  const world = new World({
    network: options.network ?? 'testnet',
    seed: options.seed ?? 1,
    builder: options.builder ?? { address: addressOf(derivedKey('builder')), feeTenthsBps: 50 },
    extraMarkets: options.extraMarkets ?? 0,
    extraDexes: options.extraDexes ?? 0,
    now: options.now ?? Date.now,
    print: options.print ?? (() => {}),
  });
  const streams = new Streams(world);
  const mainApp = createMainApp(world);
  const controlApp = createControlApp(world, streams);

  const tick = () => {
    world.tick();
    advanceBackend(world);
  };

  const servers: Server[] = [];
  // The process keeps its own Request and Response: an app under test may run in it.
  const serve = (app: Hono<Bound>, port: number | undefined, host: string, setting: string) => {
    const server = createServer(getRequestListener(app.fetch, { overrideGlobalObjects: false }));
    servers.push(server);
    if (app === mainApp) streams.attach(server);
    return listen(server, { port: port ?? 0, host, setting });
  };
  const closeServers = async () => {
    world.wallets.close();
    streams.closeAll();
    await Promise.all(servers.map(shut));
  };

  try {
    const host = options.isOpenToNetwork ? '0.0.0.0' : LOOPBACK;
    const port = await serve(mainApp, options.port, host, 'SANDBOX_PORT');
    world.relayUrl = `ws://${LOOPBACK}:${port}/relay`;
    const controlPort = await serve(
      controlApp,
      options.controlPort,
      LOOPBACK,
      'SANDBOX_CONTROL_PORT',
    );
    const secondPort =
      options.secondPort === undefined
        ? null
        : await serve(mainApp, options.secondPort, host, 'SANDBOX_SECOND_PORT');
    const timer = options.isTicking === false ? undefined : setInterval(tick, TICK_MS);
    return {
      origin: `http://${LOOPBACK}:${port}`,
      port,
      controlOrigin: `http://${LOOPBACK}:${controlPort}`,
      controlPort,
      secondOrigin: secondPort === null ? null : `http://${LOOPBACK}:${secondPort}`,
      world,
      tick,
      close: () => {
        clearInterval(timer);
        return closeServers();
      },
    };
  } catch (error) {
    await closeServers();
    throw error;
  }
}
