import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { SANDBOX_MARKER } from '../src/settings/sandboxOrigin';
import { startPhone } from './phone/startPhone';

test.each([
  ['web-sandbox', true],
  ['android-production', false],
])('%s holds sandbox code: %s', (build, expected) => {
  const files = filesBelow(join('dist', build));
  expect(files.length).toBeGreaterThan(1);
  expect(files.some((file) => readFileSync(file).includes(SANDBOX_MARKER))).toBe(expected);
});

test('the sign-in comes without the code that only other pages share', () => {
  const build = 'dist/web-sandbox';
  const shared = filesBelow(build).filter((file) => /__pages-\w+\.js$/.test(file));
  expect(shared).toHaveLength(1);
  expect(readFileSync(join(build, 'index.html'), 'utf8')).not.toContain('__pages');
});

test.each([
  ['opened by its icon', {}, 'Continue with email'],
  ['opened by a link', { link: 'vorlo://qelmarket/BTC' }, 'BTCUSDC'],
  ['set to Portuguese', { language: 'pt-BR-u-fw-mon' }, 'Continuar com e-mail'],
])('the app starts on a phone, %s', async (_, setting, text) => {
  const phone = startPhone('dist/android-production-plain', setting);
  await phone.sees(text);
  // What the profile leaves to whoever builds is missing here.
  expect(phone.errors.filter((error) => !error.startsWith('[settings]'))).toEqual([]);
  expect(phone.entries).toHaveLength(5);
});

function filesBelow(folder: string): string[] {
  return readdirSync(folder)
    .map((name) => join(folder, name))
    .flatMap((path) => (statSync(path).isDirectory() ? filesBelow(path) : [path]));
}
