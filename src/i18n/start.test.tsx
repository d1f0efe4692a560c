import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Text } from 'react-native';
import { afterEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { keyValueStore } from '@/platform/keyValueStore';
import { en } from './en/tables';
import { languages, type Language } from './languages';
import { setLocale } from './localeChoice';
import { startI18n } from './start';
import { i18n } from './translator';

const stored = () => keyValueStore.get('vorlo.locale');

afterEach(async () => {
  vi.restoreAllMocks();
  await keyValueStore.remove('vorlo.locale');
  for (const code of Object.keys(languages)) delete i18n.store.data[code];
  await i18n.changeLanguage('en');
});

/** Has the texts of a language come, or fail, when the test says so. */
function awaitTexts(code: Language, done: string) {
  let come = () => {};
  let fail = (_: Error) => {};
  const texts = new Promise<void>((resolve, reject) => ([come, fail] = [resolve, reject]));
  vi.spyOn(languages, code).mockImplementation(async () => {
    await texts;
    return { tables: { ...en, common: { ...en.common, done } } };
  });
  return { come, fail };
}

let mounts = 0;

function Label() {
  const { t: translate } = useTranslation();
  useState(() => ++mounts);
  return <Text role="status">{translate('done')}</Text>;
}

test('a shown text follows the language, and the choice outlives a restart', async () => {
  awaitTexts('vi', 'Xong').come();
  await startI18n();
  const screen = await render(<Label />);
  await expect.element(screen.getByRole('status')).toHaveTextContent('Done');
  await setLocale('vi');
  await expect.element(screen.getByRole('status')).toHaveTextContent('Xong');
  expect(mounts).toBe(1);

  await i18n.changeLanguage('en');
  await startI18n();
  await expect.element(screen.getByRole('status')).toHaveTextContent('Xong');
});

test.each(['ru', 'xx', '{"code":"vi"}', ''])('a stored %j changes nothing', async (choice) => {
  await keyValueStore.set('vorlo.locale', choice);
  await startI18n();
  expect(i18n.language).toBe('en');
});

test('of two languages the last one holds, whichever comes first', async () => {
  const [slow, quick] = [awaitTexts('tr', 'Bitti'), awaitTexts('ko', '완료')];
  const choices = [setLocale('tr'), setLocale('ko')];
  quick.come();
  await choices[1];
  slow.come();
  await choices[0];
  expect([i18n.language, await stored()]).toEqual(['ko', 'ko']);
});

test('a language that cannot be loaded or stored is not in force, and another try can be', async () => {
  awaitTexts('tr', '').fail(new Error('offline'));
  await expect(setLocale('tr')).rejects.toThrow('offline');
  expect([i18n.language, await stored()]).toEqual(['en', null]);

  awaitTexts('tr', 'Bitti').come();
  vi.spyOn(keyValueStore, 'set').mockRejectedValueOnce(new Error('full'));
  await expect(setLocale('tr')).rejects.toThrow('full');
  expect(i18n.language).toBe('en');

  await setLocale('tr');
  expect([i18n.language, await stored()]).toEqual(['tr', 'tr']);
});

test('a device starts in its language, or else in English', async () => {
  vi.spyOn(navigator, 'languages', 'get').mockReturnValue(['ko-KR', 'vi']);
  vi.spyOn(keyValueStore, 'get').mockRejectedValue(new Error('broken'));
  awaitTexts('ko', '').fail(new Error('offline'));
  await startI18n();
  expect(i18n.language).toBe('en');

  awaitTexts('ko', '완료').come();
  await startI18n();
  expect(i18n.t('done')).toBe('완료');
});
