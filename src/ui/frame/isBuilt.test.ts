import { expect, test, vi } from 'vitest';
import { isBuilt } from './isBuilt';

vi.mock('./emptyFrames', () => ({ EMPTY_FRAMES: ['/frame', '/frame/[id]'] }));

test.each([
  ['/frame', false],
  ['/frame?amount=3', false],
  ['/(tabs)/frame', false],
  ['/frame/xyz%3ATSLA', false],
  [{ pathname: '/frame/[id]', params: { id: '3' } }, false],
  ['/frame/3/more', true],
  ['/framework', true],
  ['/page?next=/frame', true],
] as const)('%j: %s', (href, built) => {
  expect(isBuilt(href)).toBe(built);
});
