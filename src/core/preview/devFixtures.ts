import { create } from 'zustand';
import { PREVIEW } from '@/settings/auth';

export const IRIS = '#8B8DF7';
export const TEAL = '#45D6C4';
export const SLATE = '#6B9FFF';
export const ACCENTS = { paper: '#EDE6D6', iris: IRIS, teal: TEAL, slate: SLATE } as const;
export type AccentName = keyof typeof ACCENTS;

export type FixtureSet = 'off' | 'healthy' | 'caution' | 'staged';

/** The developer's settings for what preview builds show. */
interface DevFixtures {
  set: FixtureSet;
  /** Preview screens show an empty account. */
  zeroBalance: boolean;
  accent: AccentName;
  hideDevBadges: boolean;
  /** Asked for and not yet opened. */
  openMarginSheet: boolean;
  setSet: (set: FixtureSet) => void;
  setZeroBalance: (zeroBalance: boolean) => void;
  setAccent: (accent: AccentName) => void;
  setHideDevBadges: (hideDevBadges: boolean) => void;
  requestMarginSheet: () => void;
  consumeMarginSheetRequest: () => void;
}

export const useDevFixtures = create<DevFixtures>((update) => ({
  set: PREVIEW ? 'staged' : 'off',
  zeroBalance: false,
  accent: 'paper',
  hideDevBadges: true,
  openMarginSheet: false,
  setSet: (set) => update({ set }),
  setZeroBalance: (zeroBalance) => update({ zeroBalance }),
  setAccent: (accent) => update({ accent }),
  setHideDevBadges: (hideDevBadges) => update({ hideDevBadges }),
  requestMarginSheet: () => update({ openMarginSheet: true }),
  consumeMarginSheetRequest: () => update({ openMarginSheet: false }),
}));
