import { expect, test } from 'vitest';
import { fonts } from '@/ui/tokens';
import config from '../../app.config';

test('the phone finds each font of the design in its package, under the name that screens use', () => {
  const plugin = config.plugins!.find(([name]) => name === 'expo-font');
  const { fonts: files } = plugin![1] as { fonts: string[] };
  const names = files.map((file) => /([^/]+)\.ttf$/.exec(file)?.[1]);
  expect(names.sort()).toEqual(Object.values(fonts).flatMap(Object.values).sort());
});
