import type { Leverage } from '@contract/venue';
import type { Translate } from '@/i18n/keys';

/** As the sheets name what the venue calls "cross" and "isolated". */
export type MarginModeName = 'Cross' | 'Isolated';

export const marginModeOf = ({ type }: Leverage): MarginModeName =>
  type === 'isolated' ? 'Isolated' : 'Cross';

export const withMarginMode = (setting: Leverage, mode: MarginModeName): Leverage => ({
  ...setting,
  type: mode === 'Isolated' ? 'isolated' : 'cross',
});

export const marginModeText = (t: Translate, { type }: Leverage): string =>
  t(type === 'isolated' ? 'qel:terminal.isolated' : 'qel:terminal.cross');
