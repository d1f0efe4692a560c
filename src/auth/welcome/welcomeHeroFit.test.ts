/*
 * Checks the fit of the hero row by row, from nothing measured to a tagline without room.
 */
import { expect, test } from 'vitest';
import { welcomeHeroFit } from './welcomeHeroFit';

/**
 * With these the tagline needs 50 + 100 + 8 = 158, hence the rows at 158 and 157. At 200 the top
 * margin is what remains: 200 - 50 - 112 = 38.
 */
const LOGO = { logoH: 50, tagH: 100 };

test.each([
  [
    { heroH: 0, logoH: 0, tagH: 0, slotH: 0 },
    { brandTop: 64, taglineFits: true, sceneH: 0 },
  ],
  [
    { ...LOGO, heroH: 600, slotH: 500 },
    { brandTop: 64, taglineFits: true, sceneH: 210 },
  ],
  [
    { ...LOGO, heroH: 200, slotH: 80 },
    { brandTop: 38, taglineFits: true, sceneH: 80 },
  ],
  [
    { ...LOGO, heroH: 158, slotH: 79 },
    { brandTop: 8, taglineFits: true, sceneH: 0 },
  ],
  [
    { ...LOGO, heroH: 157, slotH: 0 },
    { brandTop: 64, taglineFits: false, sceneH: 0 },
  ],
])('%o leaves room for %o', (heights, fit) => {
  expect(welcomeHeroFit(heights)).toEqual(fit);
});
