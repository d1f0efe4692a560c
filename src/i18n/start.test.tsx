import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Text } from 'react-native';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { keyValueStore } from '@/platform/keyValueStore';
import { setLocale } from './localeChoice';
import { startI18n } from './start';
import { i18n, t } from './translator';

beforeEach(() => {
  i18n.addResourceBundle('vi', 'common', { done: 'Xong', cancel: 'Hủy' });
});

afterEach(async () => {
  vi.restoreAllMocks();
  await keyValueStore.remove('vorlo.locale');
});

let mounts = 0;

function Label() {
  const { t: translate } = useTranslation();
  useState(() => ++mounts);
  return <Text role="status">{translate('done')}</Text>;
}

test('a shown text follows the language, and the choice outlives a restart', async () => {
  await startI18n();
  const screen = await render(<Label />);
  await expect.element(screen.getByRole('status')).toHaveTextContent('Done');
  await setLocale('vi');
  await expect.element(screen.getByRole('status')).toHaveTextContent('Xong');
  expect(mounts).toBe(1);

  const started = startI18n();
  expect(t('done')).toBe('Done'); // the first frame does not wait for the store
  await started;
  await expect.element(screen.getByRole('status')).toHaveTextContent('Xong');
});

test.each(['ru', 'xx', '{"code":"vi"}', ''])('a stored %j changes nothing', async (stored) => {
  await keyValueStore.set('vorlo.locale', stored);
  await startI18n();
  expect(i18n.language).toBe('en');
});

test('a store that fails keeps nobody from starting, and leaves the language', async () => {
  vi.spyOn(keyValueStore, 'get').mockRejectedValue(new Error('full'));
  vi.spyOn(keyValueStore, 'set').mockRejectedValue(new Error('full'));
  await startI18n();
  await expect(setLocale('vi')).rejects.toThrow('full');
  expect(i18n.language).toBe('en');
});

test('a device in Korean shows English until there are Korean texts, without a word', async () => {
  const said = (['log', 'info', 'warn', 'error'] as const).map((level) => vi.spyOn(console, level));
  vi.spyOn(navigator, 'languages', 'get').mockReturnValue(['ko-KR', 'vi']);
  await startI18n();
  const screen = await render(<Label />);
  await expect.element(screen.getByRole('status')).toHaveTextContent('Done');
  expect(i18n.language).toBe('ko');
  for (const spy of said) expect(spy).not.toHaveBeenCalled();
});
