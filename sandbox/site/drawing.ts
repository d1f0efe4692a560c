import { keyOf, unit } from '../venue/world/random';

/** A disc in a colour of its own with the first letters of the name: told apart at a glance. */
export function drawingOf(name: string): string {
  const hue = Math.floor(360 * unit(keyOf(0, name)));
  const letters = name.slice(name.indexOf(':') + 1).slice(0, 3);
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64">
<circle cx="32" cy="32" r="32" fill="hsl(${hue} 45% 38%)"/>
<text x="32" y="39" font-family="sans-serif" font-size="20" font-weight="700" text-anchor="middle" fill="#fff">${letters}</text>
</svg>`;
}
