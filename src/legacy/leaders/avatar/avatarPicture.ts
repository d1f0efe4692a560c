import { fnv1a } from '@/lib/fnv1a';
import { mulberry32 } from '@/lib/mulberry32';

/** A square of the picture's size, turned about its centre, then moved. */
interface Shape {
  color: string;
  tx: number;
  ty: number;
  /** In degrees. */
  rot: number;
}

interface AvatarPicture {
  background: string;
  shapes: Shape[];
}

const PALETTE = [
  '#2FD181',
  '#3B82F6',
  '#A78BFA',
  '#F5A524',
  '#22D3EE',
  '#E879F9',
  '#34D399',
  '#FB923C',
  '#60A5FA',
  '#F4465D',
];

/** The same name has the same picture on every screen and device. */
export function avatarPicture(name: string, size: number): AvatarPicture {
  const next = mulberry32(fnv1a(name || '?'));
  const color = () => PALETTE[Math.floor(next() * PALETTE.length)]!;
  const shift = () => (next() - 0.5) * size * 0.9;
  const background = color();
  // A record's fields are worked out in the order in which they stand.
  const shape = (): Shape => ({ color: color(), tx: shift(), ty: shift(), rot: next() * 360 });
  return { background, shapes: [shape(), shape(), shape()] };
}

const URL_SIZE = 48;

/** The picture as the address of an image, for pages outside the app's own drawing. */
export function leaderAvatarUrl(name: string): string {
  const { background, shapes } = avatarPicture(name, URL_SIZE);
  const half = URL_SIZE / 2;
  const square = (rest: string) => `<rect width="${URL_SIZE}" height="${URL_SIZE}" ${rest}/>`;
  // Not the figures of the house: an image knows no "−".
  const drawn = shapes.map(({ color, tx, ty, rot }) =>
    square(
      `fill="${color}" transform="translate(${tx.toFixed(1)} ${ty.toFixed(1)}) rotate(${rot.toFixed(1)} ${half} ${half})"`,
    ),
  );
  const svg =
    `<svg xmlns="http://www.w3.org/2000/svg" width="${URL_SIZE}" height="${URL_SIZE}" viewBox="0 0 ${URL_SIZE} ${URL_SIZE}">` +
    `<clipPath id="c"><circle cx="${half}" cy="${half}" r="${half}"/></clipPath>` +
    `<g clip-path="url(#c)">${square(`fill="${background}"`)}${drawn.join('')}</g></svg>`;
  return `data:image/svg+xml;utf8,${encodeURIComponent(svg)}`;
}
