import { StyleSheet, View } from 'react-native';
import type { PositionPreview } from '@/positions/previews/positionPreview';
import { DevBadge } from '@/ui/DevBadge';
import { Text } from '@/ui/Text';
import { spacing } from '@/ui/tokens';
import { PositionPreviewCard } from '../../cards/PositionPreviewCard';
import type { TraderPeriod } from '../builtIn/traderFigures';
import { ctaFor } from '../moves/feed';
import { LeaderEventCard } from '../moves/LeaderEventCard';
import { CopySlot, type CopyState } from './CopySlot';
import { EquitySection } from './EquitySection';
import { NavStats } from './NavStats';
import { SocialProof } from './SocialProof';
import { TrackRecord } from './TrackRecord';
import { TraderIdentity } from './TraderIdentity';
import type { TraderVM } from './traderVM';

export interface TraderProfileProps {
  vm: TraderVM;
  /** The signed-in user's own profile, or that of somebody else. */
  variant: 'owner' | 'public';
  onSettings?: () => void;
  onPositionPress?: (position: PositionPreview) => void;
  onOpenReceipts?: (days: 30 | 90) => void;
  onOpenEarnings?: () => void;
  onOpenPoints?: () => void;
  onOpenCopies?: () => void;
  /** Absent where nobody can be copied. */
  onCopy?: () => void;
  copyState?: CopyState;
  /** With the next one: the user chooses of which period the figures are. */
  period?: TraderPeriod;
  onPeriodChange?: (period: TraderPeriod) => void;
}

export function TraderProfile({
  vm,
  variant,
  onSettings,
  onPositionPress,
  onOpenReceipts,
  onOpenEarnings,
  onOpenPoints,
  onOpenCopies,
  onCopy,
  copyState = 'none',
  period,
  onPeriodChange,
}: TraderProfileProps) {
  const isOwner = variant === 'owner';
  return (
    <View style={styles.profile}>
      <TraderIdentity vm={vm} isOwner={isOwner} onSettings={onSettings} />
      <SocialProof vm={vm} />
      <EquitySection vm={vm} isOwner={isOwner} period={period} onPeriodChange={onPeriodChange} />
      <TrackRecord vm={vm} onOpenReceipts={onOpenReceipts} />
      {isOwner ? (
        <NavStats
          vm={vm}
          onOpenCopies={onOpenCopies}
          onOpenPoints={onOpenPoints}
          onOpenEarnings={onOpenEarnings}
        />
      ) : (
        <CopySlot state={copyState} onCopy={onCopy} />
      )}
      {vm.positions.length > 0 && (
        <View>
          <Text variant="title" role="heading">
            Positions
          </Text>
          {vm.positions.map((position, i) => (
            <PositionPreviewCard
              key={position.id}
              position={position}
              isLast={i === vm.positions.length - 1}
              onPress={() => onPositionPress?.(position)}
            />
          ))}
        </View>
      )}
      {vm.activity.length > 0 && (
        <View>
          <Text variant="title" role="heading">
            Activity
          </Text>
          {vm.activity.map((event) => (
            <LeaderEventCard key={event.id} event={event} cta={ctaFor(event)} showAuthor={false} />
          ))}
        </View>
      )}
      {vm.simulated && <DevBadge />}
    </View>
  );
}

const styles = StyleSheet.create({ profile: { gap: spacing.xl } });
