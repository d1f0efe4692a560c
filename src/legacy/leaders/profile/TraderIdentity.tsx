import Ionicons from '@expo/vector-icons/Ionicons';
import { Linking, StyleSheet, View } from 'react-native';
import { attempt } from '@/core/attempt';
import { Touchable } from '@/ui/controls/Touchable';
import { shortWalletAddress } from '@/ui/figures/addressEnds';
import { xProfileUrl } from '@/ui/sharing/shareLinks';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, radii, spacing } from '@/ui/tokens';
import { VerifiedBadge } from '@/ui/VerifiedBadge';
import { LeaderAvatar } from '../avatar/LeaderAvatar';
import { FollowButton } from '../follows/FollowButton';
import type { TraderVM } from './traderVM';

interface TraderIdentityProps {
  vm: TraderVM;
  isOwner: boolean;
  onSettings?: () => void;
}

export function TraderIdentity({ vm, isOwner, onSettings }: TraderIdentityProps) {
  const { wallet, handle, xHandle } = vm;
  const hasHandle = !wallet || handle !== shortWalletAddress(wallet);
  return (
    <View style={styles.row}>
      <LeaderAvatar handle={handle} size={48} />
      <View style={styles.names}>
        <View style={styles.name}>
          <Text
            variant="title"
            role="heading"
            aria-label={handle}
            numberOfLines={2}
            style={styles.handle}
          >
            {breakable(handle)}
          </Text>
          {xHandle && <VerifiedBadge size={18} />}
        </View>
        {xHandle ? (
          <XLink handle={xHandle} />
        ) : (
          hasHandle && (
            <Text variant="caption" numberOfLines={1}>
              @{handle}
            </Text>
          )
        )}
      </View>
      {isOwner ? (
        <Touchable role="button" aria-label="Settings" hitSlop={10} onPress={onSettings}>
          <Ionicons name="settings-outline" size={24} color={colors.text.primary} />
        </Touchable>
      ) : (
        wallet && <FollowButton wallet={wallet} />
      )}
    </View>
  );
}

/** A long name goes on in the next line after one of its words. */
const breakable = (handle: string) => handle.replaceAll('_', '_\u200b');

const XLink = ({ handle }: { handle: string }) => (
  <Touchable
    role="link"
    aria-label={`Open @${handle} on X`}
    hitSlop={8}
    onPress={() => attempt(() => Linking.openURL(xProfileUrl(handle)))}
    style={styles.link}
  >
    <Ionicons name="logo-x" size={11} color={colors.text.secondary} />
    <Text variant="caption" numberOfLines={1} color={colors.text.secondary} style={styles.handle}>
      @{handle}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  names: { flex: 1, alignItems: 'flex-start', gap: spacing.xs },
  name: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
  },
  handle: { flexShrink: 1 },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    maxWidth: '100%',
    paddingHorizontal: spacing.sm,
    paddingVertical: 3,
    borderWidth: hairlineWidth,
    borderColor: colors.border.hairline,
    borderRadius: radii.pill,
  },
});
