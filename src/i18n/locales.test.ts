import { describe, expect, test } from 'vitest';
import { normalizeTag, pickLocale } from './locales';

describe('the device names a language, the app takes the closest it has', () => {
  test.each([
    ['zh_TW_#Hant', 'zh-Hant-TW', 'zh-Hant'],
    ['zh-HK', 'zh-HK', 'zh-Hant'],
    ['zh-Hans-HK', 'zh-Hans-HK', 'zh-Hant'],
    ['zh_CN_#Hans', 'zh-Hans-CN', 'zh-Hans'],
    ['zh', 'zh', 'zh-Hans'],
    ['pt_BR', 'pt-BR', 'pt-BR'],
    ['pt-BR-u-fw-mon', 'pt-BR', 'pt-BR'],
    ['zh-TW-u-fw-mon', 'zh-TW', 'zh-Hant'],
    ['pt_PT', 'pt-PT', 'en'],
    ['in_ID', 'id-ID', 'id'],
    ['ko-KR', 'ko-KR', 'ko'],
    ['ru_RU', 'ru-RU', 'en'],
    ['es_419', 'es-419', 'en'],
    ['en_US_POSIX', 'en-US', 'en'],
    ['', 'en-US', 'en'],
  ])('%s', (device, tag, locale) => {
    expect(normalizeTag(device)).toBe(tag);
    expect(pickLocale([tag])).toBe(locale);
  });

  test('the first that it has wins', () => {
    expect(pickLocale(['ru-RU', 'tr-TR', 'vi-VN'])).toBe('tr');
  });
});
