import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { fmtNum, fmtSignedUsd, fmtUsdAuto } from '@/lib/numberFormat';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { colors, fonts, hairlineWidth, radii, spacing } from '@/ui/tokens';
import { pnlColor } from '../../cards/PnLText';
import type { TraderVM } from './traderVM';

interface NavStatsProps {
  vm: TraderVM;
  onOpenCopies?: () => void;
  onOpenPoints?: () => void;
  onOpenEarnings?: () => void;
}

/** Three figures of the signed-in user, each with a page of its own. */
export function NavStats({ vm, onOpenCopies, onOpenPoints, onOpenEarnings }: NavStatsProps) {
  const copied = vm.copies?.totalPnlUsd;
  return (
    <View style={styles.row}>
      <NavStat
        label="My Copies"
        value={fmtSignedUsd(copied)}
        color={pnlColor(copied)}
        onPress={onOpenCopies}
      />
      <NavStat
        label="Points"
        value={fmtNum(vm.points?.total, 0)}
        color={colors.accent.paper}
        onPress={onOpenPoints}
      />
      <NavStat
        label="Earnings"
        value={fmtUsdAuto(vm.earnings?.totalUsd)}
        color={colors.pnl.profit}
        onPress={onOpenEarnings}
      />
    </View>
  );
}

interface NavStatProps {
  label: string;
  value: string;
  color: string;
  onPress?: () => void;
}

const NavStat = ({ label, value, color, onPress }: NavStatProps) => (
  <Touchable
    role="button"
    aria-label={label}
    disabled={!onPress}
    onPress={onPress}
    style={({ pressed }) => [styles.card, pressed && styles.pressed]}
  >
    <View style={styles.label}>
      <Text variant="caption" numberOfLines={1} style={styles.name}>
        {label}
      </Text>
      {onPress && <Ionicons name="chevron-forward" size={12} color={colors.text.muted} />}
    </View>
    <Text variant="monoLabel" numberOfLines={1} color={color} style={styles.value}>
      {value}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.sm },
  card: {
    flex: 1,
    gap: spacing.xs,
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.md,
    borderWidth: hairlineWidth,
    borderColor: colors.border.hairline,
    borderRadius: radii.card,
    backgroundColor: colors.bg.raised,
  },
  pressed: { opacity: 0.7 },
  label: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  name: { flexShrink: 1 },
  value: { fontFamily: fonts.mono.semibold },
});
