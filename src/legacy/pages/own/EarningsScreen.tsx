import { StyleSheet, View } from 'react-native';
import { useIsAuthenticated } from '@/auth/authContext';
import { fmtUsd, fmtUsdAuto } from '@/lib/numberFormat';
import { Text } from '@/ui/Text';
import { colors, radii, spacing, tint, tintOpacity } from '@/ui/tokens';
import { onceRead } from '../../kit/readState';
import { UntilRead } from '../../kit/UntilRead';
import { LeaderAvatar } from '../../leaders/avatar/LeaderAvatar';
import type { Earnings } from '../../leaders/copies/earnings';
import { useEarnings } from '../../leaders/copies/useEarnings';
import { DetailScreen } from './DetailScreen';
import { PlateRow } from './PlateRow';

/** What others bring the user. */
export function EarningsScreen() {
  const earnings = useEarnings(useIsAuthenticated());
  const { currency, leaderUsd, affiliateUsd, leaderLive, source } = earnings;
  const known = onceRead(earnings);
  const isSample = source === 'fixture';
  const contributors = [...earnings.contributors].sort(
    (one, other) => other.amountUsd - one.amountUsd,
  );
  return (
    <DetailScreen
      title="Earnings"
      hero={{
        caption: 'TOTAL EARNED',
        figure: fmtUsdAuto(known?.totalUsd),
        color: known ? colors.pnl.profit : colors.text.muted,
        line: `lifetime · ${currency}`,
      }}
      isSample={isSample}
    >
      <UntilRead read={earnings}>
        <Text variant="caption">BY CHANNEL</Text>
        <PlateRow
          icon="people-outline"
          title="Leader earnings"
          subtitle="20–30% of copy fees from copiers"
        >
          {isSample || leaderLive ? (
            <Text variant="mono">{fmtUsd(leaderUsd)}</Text>
          ) : (
            <Text variant="caption">Starts when copiers join</Text>
          )}
        </PlateRow>
        <PlateRow
          icon="gift-outline"
          title="Affiliate earnings"
          subtitle="A share of referred users’ fees"
        >
          <Text variant="mono">{fmtUsd(affiliateUsd)}</Text>
        </PlateRow>
        <Text variant="caption">BY CONTRIBUTOR</Text>
        {contributors.map((contributor) => (
          <ContributorRow key={contributor.id} {...contributor} />
        ))}
        {contributors.length === 0 && (
          <Text variant="label" color={colors.text.muted}>
            Per-contributor earnings arrive with the copy & referral ledgers.
          </Text>
        )}
      </UntilRead>
    </DetailScreen>
  );
}

const CHANNELS = {
  copy: { label: 'Copy', color: colors.accent.paper },
  affiliate: { label: 'Affiliate', color: colors.margin.caution },
};

function ContributorRow({ handle, channel, amountUsd }: Earnings['contributors'][number]) {
  const { label, color } = CHANNELS[channel];
  const chip = { borderColor: color, backgroundColor: tint(color, tintOpacity.chip) };
  return (
    <View style={styles.row}>
      <LeaderAvatar handle={handle} size={32} />
      <Text numberOfLines={1} style={styles.handle}>
        @{handle}
      </Text>
      <View style={[styles.chip, chip]}>
        <Text variant="caption" color={color}>
          {label}
        </Text>
      </View>
      <Text variant="mono" color={colors.pnl.profit} style={styles.amount}>
        {fmtUsd(amountUsd)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  handle: { flexShrink: 1 },
  chip: {
    paddingHorizontal: spacing.sm,
    paddingVertical: 2,
    borderWidth: 1,
    borderRadius: radii.pill,
  },
  amount: { flexGrow: 1, textAlign: 'right' },
});
