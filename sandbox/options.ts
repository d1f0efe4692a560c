/*
 * Turns command-line flags and environment variables into the options the sandbox starts with.
 * Each setting takes its flag first and then its variable; whole and builder check the text, and
 * hand on undefined for a setting that was not given. Text that does not fit throws an Error that
 * quotes it, rather than falling back to a default.
 */
import { parseArgs } from 'node:util';
import type { SandboxOptions } from './start';

export const USAGE = `The sandbox: a backend, a venue and a login service on this machine.

  --port            SANDBOX_PORT             8787      what the app talks to
  --control-port    SANDBOX_CONTROL_PORT     8788      changes prices, accounts and faults
  --second-port     SANDBOX_SECOND_PORT                the same peers again, as a second venue host
  --network         SANDBOX_NETWORK          testnet   or mainnet
  --seed            SANDBOX_SEED             1
  --builder         SANDBOX_BUILDER                    address:fee, in tenths of a basis point
  --extra-markets   SANDBOX_EXTRA_MARKETS    0         made-up perpetuals, and as many spot pairs
  --extra-dexes     SANDBOX_EXTRA_DEXES      0         made-up builder dexes, with one market each
  --lan             SANDBOX_LAN=1                      serve the local network too, for a phone`;

/** Flags go before the environment. Null: only the help was asked for. */
export function readOptions(args: string[], env: NodeJS.ProcessEnv): SandboxOptions | null {
  const text = { type: 'string' } as const;
  // parseArgs is strict unless told otherwise: an unknown flag or a stray word throws here, before
  // any setting is looked at.
  const { values: flags } = parseArgs({
    args,
    options: {
      port: text,
      'control-port': text,
      'second-port': text,
      network: text,
      seed: text,
      builder: text,
      'extra-markets': text,
      'extra-dexes': text,
      lan: { type: 'boolean' },
      help: { type: 'boolean' },
    },
  });
  if (flags.help) return null;

  const port = whole('port', flags.port ?? env.SANDBOX_PORT) ?? 8787;
  // An empty SANDBOX_NETWORK counts as unset because of ||, while an empty --network= is kept by
  // ?? and refused below.
  const network = flags.network ?? (env.SANDBOX_NETWORK || 'testnet');
  if (network !== 'testnet' && network !== 'mainnet') {
    throw new Error(`The network is testnet or mainnet, not ${network}.`);
  }
  // The control port follows the chosen port: --port 9000 alone gives 9000 and 9001.
  return {
    port,
    controlPort:
      whole('control port', flags['control-port'] ?? env.SANDBOX_CONTROL_PORT) ?? port + 1,
    secondPort: whole('second port', flags['second-port'] ?? env.SANDBOX_SECOND_PORT),
    network,
    seed: whole('seed', flags.seed ?? env.SANDBOX_SEED),
    builder: builder(flags.builder ?? env.SANDBOX_BUILDER),
    extraMarkets: whole('extra markets', flags['extra-markets'] ?? env.SANDBOX_EXTRA_MARKETS),
    extraDexes: whole('extra dexes', flags['extra-dexes'] ?? env.SANDBOX_EXTRA_DEXES),
    isOpenToNetwork: flags.lan ?? env.SANDBOX_LAN === '1',
  };
}

function whole(name: string, text: string | undefined): number | undefined {
  if (!text) return undefined;
  // Signs, fractions and exponents fail, and nine digits at most keep Number exact.
  if (!/^\d{1,9}$/.test(text)) throw new Error(`The ${name} is a whole number, not ${text}.`);
  return Number(text);
}

function builder(text: string | undefined): SandboxOptions['builder'] {
  if (!text) return undefined;
  // Without a match the empty array leaves address undefined; an address followed by :50 gives
  // feeTenthsBps 50, which is 5 basis points.
  const [, address, fee] = text.toLowerCase().match(/^(0x[0-9a-f]{40}):(\d{1,2})$/) ?? [];
  if (!address) throw new Error(`The builder is an address and a fee, as 0x…:50, not ${text}.`);
  return { address, feeTenthsBps: Number(fee) };
}
