import type { Incoming } from '../server/incoming';
import type { Reply } from '../server/reply';
import type { World } from '../world';
import { answerCheckout, CHECKOUT_PATH } from './checkout';
import { drawingOf } from './drawing';
import { iconManifest, logoOf } from './icons';

/** Opened in a browser: the app only has to find the way there. */
const PAGES =
  /^\/(terms|privacy|export\/|i\/\w+|explorer\/tx\/\w+|tx\/\w+|address\/\w+|checkout\/[\w-]+\/done)$/;
const PICTURES = /^\/(icons|coins)\//;

const NOT_FOUND: Reply = { status: 404, text: 'Not found' };

export const isSitePath = (path: string): boolean =>
  PAGES.test(path) || PICTURES.test(path) || CHECKOUT_PATH.test(path);

/** The product site, the venue's web app and the explorer, as far as the app leads to them. */
export function answerSite(world: World, incoming: Incoming): Reply {
  const { method, path } = incoming;
  if (CHECKOUT_PATH.test(path)) return answerCheckout(world, incoming);
  if (method !== 'GET') return { status: 405, text: '' };
  if (path === '/icons/manifest.json') return { status: 200, json: iconManifest(world) };
  if (PAGES.test(path)) return { status: 200, text: `The page ${path} of the sandbox.` };

  const [, folder, encoded = ''] = path.match(/^\/(icons|coins)\/([^/]+)\.svg$/) ?? [];
  const name = decoded(encoded);
  const isKnown = folder === 'coins' && name !== null && coinNames(world).has(name);
  const picture = isKnown ? drawingOf(name) : folder === 'icons' && name ? logoOf(name) : null;
  if (!picture) return NOT_FOUND;
  return { status: 200, text: picture, headers: { 'Content-Type': 'image/svg+xml' } };
}

/** Spot coins are drawn by the name of their token. */
function coinNames({ venue }: World): Set<string> {
  return new Set(venue.markets().flatMap(({ coin, token }) => token ?? coin));
}

function decoded(segment: string): string | null {
  try {
    return decodeURIComponent(segment);
  } catch {
    return null;
  }
}
