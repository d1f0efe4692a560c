import { readFileSync } from 'node:fs';

const PREFIX = 'EXPO_PUBLIC_';

/** Keeps the tools from asking, phoning home or reading settings from elsewhere. */
const QUIET = {
  EXPO_OFFLINE: '1',
  EXPO_NO_TELEMETRY: '1',
  EXPO_NO_DOTENV: '1',
  // Otherwise each start downloads a debugger, in a process that outlives it.
  EXPO_UNSTABLE_HEADLESS: '1',
};

/**
 * The environment for a build of one profile. The profile's own values hold; only what it
 * leaves empty comes from the caller's environment, so a setting forgotten in somebody's
 * shell never finds its way into a build.
 */
export function profileEnvironment(profile, environment = process.env) {
  const others = Object.entries(environment).filter(([name]) => !name.startsWith(PREFIX));
  const settings = readProfile(profile).map(([name, value]) => [name, value || environment[name]]);
  return {
    ...Object.fromEntries(others),
    ...QUIET,
    ...Object.fromEntries(settings.filter(([, value]) => value)),
  };
}

function readProfile(profile) {
  let text;
  try {
    text = readFileSync(new URL(`../profiles/${profile}.env`, import.meta.url), 'utf8');
  } catch {
    throw new Error(`There is no profile "${profile}": see the folder profiles/.`);
  }
  return text
    .split('\n')
    .filter((line) => line.startsWith(PREFIX))
    .map((line) => [line.slice(0, line.indexOf('=')), line.slice(line.indexOf('=') + 1)]);
}
