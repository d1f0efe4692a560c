import { fmtPct, fmtSignedUsd, fmtUsdAuto } from '@/lib/numberFormat';
import { colors } from '@/ui/tokens';
import { pnlColor } from '../../cards/PnLText';
import { isFollowing, type Followed } from '../follows/follows';
import type { DiscoverRow, TraderSort } from './discoverRows';

/** By what traders can be ranked, in the order of their chips. */
export const METRICS: readonly { value: TraderSort; label: string }[] = [
  { value: 'roi', label: 'ROI' },
  { value: 'pnl', label: 'PnL' },
  { value: 'vlm', label: 'Volume' },
];

const FIELDS = { roi: 'returnPct', pnl: 'pnlUsd', vlm: 'volumeUsd' } as const;

/** The best first; whose figure is not known comes last. */
export const rankRows = (rows: readonly DiscoverRow[], sort: TraderSort): DiscoverRow[] => {
  const figure = (row: DiscoverRow) => row[FIELDS[sort]] ?? -Infinity;
  // Two that are not known have no difference.
  return [...rows].sort((one, other) => figure(other) - figure(one) || 0);
};

export const onlyFollowed = (rows: readonly DiscoverRow[], followed: Followed): DiscoverRow[] =>
  rows.filter(({ wallet }) => isFollowing(followed, wallet));

/** The figure by which a trader is ranked. */
export function metricFor(
  { returnPct, pnlUsd, volumeUsd }: DiscoverRow,
  sort: TraderSort,
): { text: string; color?: string } {
  if (sort === 'vlm') return { text: fmtUsdAuto(volumeUsd), color: colors.text.primary };
  const value = sort === 'roi' ? returnPct : pnlUsd;
  const text = sort === 'roi' ? fmtPct(returnPct) : fmtSignedUsd(pnlUsd);
  return { text, color: value === undefined ? colors.text.muted : pnlColor(value) };
}
