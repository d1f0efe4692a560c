import { expect, test } from 'vitest';
import { fnv1a } from '@/lib/fnv1a';
import { avatarPicture, leaderAvatarUrl } from './avatarPicture';

test('a name has one picture, at every size', () => {
  expect(fnv1a('abc')).toBe(440_920_331);
  const { background, shapes } = avatarPicture('abc', 48);
  const rounded = shapes.map(({ color, ...places }) => [
    color,
    ...Object.values(places).map((place) => Math.round(place * 10) / 10),
  ]);
  expect([background, ...rounded]).toEqual([
    '#E879F9',
    ['#34D399', -21.5, 17.3, 259.4],
    ['#22D3EE', 17.4, 5.1, 259.8],
    ['#F5A524', -8, 0.9, 129.5],
  ]);
  const small = avatarPicture('abc', 24);
  expect(small.shapes.map(({ tx }) => tx * 2)).toEqual(shapes.map(({ tx }) => tx));
  expect(avatarPicture('', 48)).toEqual(avatarPicture('?', 48));
});

test('as an address it is a drawing that any page can show', () => {
  const svg = decodeURIComponent(leaderAvatarUrl('abc').replace('data:image/svg+xml;utf8,', ''));
  expect(svg).toContain('fill="#34D399" transform="translate(-21.5 17.3) rotate(259.4 24 24)"');
  expect(leaderAvatarUrl('abc')).not.toMatch(/[#<" ]/);
});
