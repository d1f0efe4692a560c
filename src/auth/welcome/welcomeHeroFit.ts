import { clamp } from '@/lib/clamp';

const BRAND_TOP = 64;
const LEAST_TOP = 8;
const BRAND_GAP = 12;
const LEAST_SCENE = 80;
const TALLEST_SCENE = 210;

/** Heights in points; 0 while they are not measured. */
export interface HeroHeights {
  heroH: number;
  logoH: number;
  tagH: number;
  slotH: number;
}

/** What of the hero has room above the sign-in controls. */
export function welcomeHeroFit({ heroH, logoH, tagH, slotH }: HeroHeights) {
  const sceneH = slotH < LEAST_SCENE ? 0 : Math.min(slotH, TALLEST_SCENE);
  if (!heroH || !logoH || !tagH) return { brandTop: BRAND_TOP, taglineFits: true, sceneH };
  const taglineFits = heroH >= logoH + tagH + LEAST_TOP;
  const free = heroH - logoH - (taglineFits ? tagH + BRAND_GAP : 0);
  return { brandTop: clamp(free, LEAST_TOP, BRAND_TOP), taglineFits, sceneH };
}
