import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { SANDBOX_MARKER } from '../src/settings/sandboxOrigin';

test.each([
  ['web-sandbox', true],
  ['android-production', false],
])('%s holds sandbox code: %s', (build, expected) => {
  const files = filesBelow(join('dist', build));
  expect(files.length).toBeGreaterThan(1);
  expect(files.some((file) => readFileSync(file).includes(SANDBOX_MARKER))).toBe(expected);
});

function filesBelow(folder: string): string[] {
  return readdirSync(folder)
    .map((name) => join(folder, name))
    .flatMap((path) => (statSync(path).isDirectory() ? filesBelow(path) : [path]));
}
