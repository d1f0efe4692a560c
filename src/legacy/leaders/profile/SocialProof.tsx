import { View } from 'react-native';
import { fmtNum, fmtUsdAuto } from '@/lib/numberFormat';
import { Text } from '@/ui/Text';
import { colors } from '@/ui/tokens';
import type { TraderVM } from './traderVM';

/** How many others trust in this trader, as far as anybody counts them. */
export function SocialProof({ vm: { copiers, aucUsd, followers, following } }: { vm: TraderVM }) {
  const counts = [
    followers !== undefined && `${fmtNum(followers, 0)} followers`,
    following !== undefined && `${fmtNum(following ?? undefined, 0)} following`,
  ].filter(Boolean);
  if (copiers === undefined && counts.length === 0) return null;
  return (
    <View>
      {copiers !== undefined && (
        <Text>
          <Text color={colors.accent.paper}>{fmtNum(copiers, 0)}</Text>
          {' copiers   ·   '}
          <Text color={colors.accent.paper}>{fmtUsdAuto(aucUsd)}</Text> under copy
        </Text>
      )}
      {counts.length > 0 && <Text variant="caption">{counts.join(' · ')}</Text>}
    </View>
  );
}
