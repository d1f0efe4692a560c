/*
 * Starts the sandbox from the command line, prints where it can be reached and ends the process on
 * an interrupt or a termination signal. Without usable options it prints the usage and starts
 * nothing.
 */
import { networkInterfaces } from 'node:os';
import { readOptions, USAGE } from './options';
import { startSandbox, type Sandbox, type SandboxOptions } from './start';

async function main() {
  const options = readOptions(process.argv.slice(2), process.env);
  if (!options) return console.log(USAGE);
  // The mark sets what the running sandbox prints apart from the greeting.
  const sandbox = await startSandbox({ ...options, print: (line) => console.log(`! ${line}`) });
  console.log(greeting(sandbox, options));
  process.on('SIGINT', () => process.exit(0));
  process.on('SIGTERM', () => process.exit(0));
}

function greeting(
  { port, origin, secondOrigin, controlOrigin, world }: Sandbox,
  options: SandboxOptions,
) {
  const markets = world.venue.markets().map(({ coin }) => coin);
  // With 15 markets the greeting names 12 and adds `and 3 more`; with 12 or fewer it adds nothing.
  const more = markets.length > 12 ? ` and ${markets.length - 12} more` : '';
  const lines = [
    ...(options.isOpenToNetwork
      ? [`Open to everybody in this network, at ${networkOrigins(port).join(' and ')}`]
      : []),
    `Sandbox   ${[origin, secondOrigin].filter(Boolean).join(' and ')} (${world.options.network})`,
    `Markets   ${markets.slice(0, 12).join(' ')}${more}`,
    `Sign in   new@… has nothing, trader@… has a history, any other has 1,000 USDC; any six digits`,
    `Reset     curl -X POST ${controlOrigin}/control/reset`,
  ];
  return lines.join('\n');
}

function networkOrigins(port: number): string[] {
  // Loopback addresses are left out, since other devices cannot reach them. A machine with two
  // networks gives two origins.
  return Object.values(networkInterfaces())
    .flatMap((addresses) => addresses ?? [])
    .filter(({ family, internal }) => family === 'IPv4' && !internal)
    .map(({ address }) => `http://${address}:${port}`);
}

// A failed start shows only the error's message, without a stack, and ends with code 1.
main().catch((error: unknown) => {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
});
