/**
 * `npm test` proves that everything works; `npm test -- lint` runs one step alone.
 * Steps that only read the code run side by side and are reported in their order. Tests
 * that watch a screen have the machine to themselves.
 */
import { spawn } from 'node:child_process';
import { existsSync, readFileSync, rmSync } from 'node:fs';
import { browserForTests } from './browser.mjs';
import { installPackages } from './install.mjs';

const bin = (name) => `node_modules/.bin/${name}`;
const results = (name) => `test-results/${name}.json`;
const vitest = (project) => [
  bin('vitest'),
  'run',
  '--project',
  project,
  '--reporter=default',
  '--reporter=json',
  `--outputFile.json=${results(project)}`,
];

/** Who builds for phones brings these. Without them nobody could sign in. */
const PHONE_SETTINGS = {
  EXPO_PUBLIC_PRIVY_APP_ID: 'tests'.repeat(5),
  EXPO_PUBLIC_BUILDER_ADDRESS: `0x${'1'.repeat(40)}`,
};

const STEPS = [
  { name: 'types', early: true, commands: [[bin('tsc'), '--noEmit', '-p', '.']] },
  {
    name: 'lint',
    early: true,
    commands: [
      [bin('eslint'), '.', '--max-warnings', '0'],
      [bin('depcruise'), 'src', 'contract', 'sandbox', 'index.ts'],
      [bin('depcruise'), 'src', 'sandbox/venue', '--config', '.dependency-cruiser.rooms.cjs'],
    ],
  },
  {
    name: 'format',
    early: true,
    commands: [[bin('prettier'), '--check', '--log-level=warn', '.']],
  },
  { name: 'rules', commands: [vitest('rules')] },
  { name: 'screens', browser: true, commands: [vitest('screens')] },
  {
    name: 'build',
    early: true,
    commands: [
      ['node', 'scripts/build.mjs', 'sandbox', 'web'],
      ['node', 'scripts/build.mjs', 'sandbox', 'android', 'plain'],
    ],
  },
  { name: 'journeys', browser: true, commands: [[bin('playwright'), 'test']] },
  {
    name: 'phone',
    early: true,
    settings: PHONE_SETTINGS,
    commands: [
      ['node', 'scripts/build.mjs', 'production', 'android'],
      ['node', 'scripts/build.mjs', 'production', 'android', 'plain'],
    ],
  },
  { name: 'bundles', commands: [vitest('bundles')] },
];

async function main(only) {
  const steps = only ? STEPS.filter(({ name }) => name === only) : STEPS;
  if (!steps.length) {
    throw new Error(`No step "${only}": ${STEPS.map(({ name }) => name).join(', ')}.`);
  }
  installPackages();
  const env = { ...process.env, CI: '1' };
  if (steps.some(({ browser }) => browser)) env.CHROMIUM = browserForTests();
  rmSync('test-results', { recursive: true, force: true });

  const early = new Map(
    steps.filter((step) => step.early).map((step) => [step, runStep(step, env)]),
  );
  await Promise.all(early.values());
  for (const step of steps) {
    const started = performance.now();
    const { ok, output, ms } = await (early.get(step) ?? runStep(step, env));
    const seconds = Math.round((ms ?? performance.now() - started) / 1000);
    console.log(`${ok ? '✓' : '✗'} ${step.name} (${seconds} s)`);
    if (ok) continue;
    console.log(output);
    return report(false);
  }
  return report(true);
}

/** Output is kept back: nobody reads what went well, and steps run side by side. */
async function runStep({ commands, settings }, env) {
  const started = performance.now();
  let output = '';
  for (const [program, ...args] of commands) {
    const code = await new Promise((resolve) => {
      const child = spawn(program, args, {
        env: { ...env, ...settings },
        stdio: ['ignore', 'pipe', 'pipe'],
      });
      for (const stream of [child.stdout, child.stderr]) {
        stream.on('data', (chunk) => (output += chunk));
      }
      child.on('error', (error) => ((output += error.message), resolve(1)));
      child.on('close', resolve);
    });
    if (code !== 0) return { ok: false, output, ms: performance.now() - started };
  }
  return { ok: true, output, ms: performance.now() - started };
}

function report(ok) {
  const unit = ['rules', 'screens', 'bundles']
    .map((name) => readJson(results(name)))
    .filter(Boolean);
  const journeys = readJson(results('journeys'))?.stats;
  const passed =
    unit.reduce((sum, run) => sum + run.numPassedTests, 0) +
    (journeys ? journeys.expected + journeys.flaky : 0);
  const failed =
    unit.reduce((sum, run) => sum + run.numFailedTests, 0) + (journeys?.unexpected ?? 0);
  // A step can fail without a failed test: by a type, or a test file that does not load.
  console.log(`${passed} passed, ${ok ? failed : Math.max(failed, 1)} failed`);
  return ok ? 0 : 1;
}

const readJson = (file) => (existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : null);

main(process.argv[2]).then(
  (code) => process.exit(code),
  (error) => {
    console.error(error.message);
    process.exit(1);
  },
);
