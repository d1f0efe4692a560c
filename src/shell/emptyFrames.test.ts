/// <reference types="vite/client" />
import { expect, test } from 'vitest';
import { EMPTY_FRAMES } from '@/ui/frame/emptyFrames';

const files = import.meta.glob<string>('../app/**/*.tsx', {
  query: '?raw',
  import: 'default',
  eager: true,
});

test('the list of empty frames names exactly the pages that are not built', () => {
  const empty = Object.keys(files)
    .filter((path) => /<Frame [^>]*\/>/.test(files[path]!))
    .map((path) => path.replace('../app', '').replace(/\/\([^/]+\)|\.tsx/g, ''));
  const lines = (some: readonly string[], others: readonly string[]) =>
    some.filter((route) => !others.includes(route));

  expect(lines(EMPTY_FRAMES, empty), 'built: take these off the list').toEqual([]);
  expect(lines(empty, EMPTY_FRAMES), 'empty frames: put these on the list').toEqual([]);
});
