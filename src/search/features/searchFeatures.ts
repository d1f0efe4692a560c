import { plainI } from '@/lib/plainI';
import { FEATURES, type SearchFeature } from './features';

const MOST_FOUND = 6;
/** Shorter texts stand in the middle of too many words. */
const INSIDE_FROM_LENGTH = 4;

type Translate = (key: SearchFeature['title' | 'hint']) => string;

/** The functions that fit what was typed, the best first. A single letter would find them all. */
export function searchFeatures(query: string, translate: Translate): SearchFeature[] {
  const typed = folded(query.trim());
  if (typed.length < 2) return [];
  return FEATURES.map((feature) => ({ feature, tier: tierOf(feature, typed, translate) }))
    .filter(({ tier }) => tier >= 0)
    .sort((one, other) => one.tier - other.tier)
    .slice(0, MOST_FOUND)
    .map(({ feature }) => feature);
}

/** 0 for the closest fit; -1 for none. */
function tierOf({ title, hint, keywords }: SearchFeature, typed: string, translate: Translate) {
  const shown = folded(translate(title));
  const isBegun = (text: string) => text.startsWith(typed);
  if (isBegun(shown)) return 0;
  if (keywords.some((keyword) => isBegun(keyword) || keyword.split(' ').some(isBegun))) return 1;
  if (typed.length < INSIDE_FROM_LENGTH) return -1;
  if ([shown, ...keywords].some((text) => text.includes(typed))) return 2;
  return folded(translate(hint)).includes(typed) ? 3 : -1;
}

const folded = (text: string): string => plainI(text).toLowerCase();
