import { useIsAuthenticated } from '@/auth/authContext';
import { fmtNum, fmtRelativeTime } from '@/lib/numberFormat';
import { usePoints, type PointsRead } from '@/portfolio/points/usePoints';
import { Text } from '@/ui/Text';
import { colors } from '@/ui/tokens';
import type { ReadState } from '../../kit/readState';
import { UntilRead } from '../../kit/UntilRead';
import { DetailScreen } from './DetailScreen';
import { PlateRow } from './PlateRow';

const ICONS = {
  fees: 'pricetag-outline',
  copy: 'people-outline',
  invite: 'person-add-outline',
} as const;

export function PointsScreen() {
  const { total, activities, source, totalRead, activitiesRead } = usePoints(useIsAuthenticated());
  const isKnown = totalRead?.answered !== false;
  return (
    <DetailScreen
      title="Points"
      hero={{
        caption: 'TOTAL POINTS',
        figure: isKnown ? fmtNum(total, 0) : '—',
        color: isKnown ? colors.accent.paper : colors.text.muted,
        line: 'earned from fees, copying, and invites',
      }}
      isSample={source === 'fixture'}
    >
      <Text variant="caption">ACTIVITY</Text>
      <UntilRead read={stateOf(activitiesRead)}>
        {activities.map(({ id, kind, label, points, occurredAt }) => (
          <PlateRow
            key={id}
            icon={ICONS[kind]}
            title={label}
            subtitle={fmtRelativeTime(occurredAt)}
          >
            <Text variant="mono" color={colors.accent.paper}>
              {points > 0 && '+'}
              {fmtNum(points, 0)}
            </Text>
          </PlateRow>
        ))}
        {activities.length === 0 && (
          <Text variant="label" color={colors.text.muted}>
            Your points activity will appear here.
          </Text>
        )}
      </UntilRead>
    </DetailScreen>
  );
}

/** Samples are not read. */
function stateOf(read: PointsRead | undefined): ReadState {
  if (!read || read.answered) return { isLoading: false };
  return read.isFailing ? { isLoading: false, retry: read.retry } : { isLoading: read.loading };
}
