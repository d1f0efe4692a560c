import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { useClaim } from '@/auth/profile/useClaim';
import { useMe } from '@/auth/profile/useMe';
import { BoltAvatar } from '@/ui/BoltAvatar';
import { Touchable } from '@/ui/controls/Touchable';
import { LoadingBox } from '@/ui/loading/LoadingBox';
import { SkelText } from '@/ui/loading/SkelText';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { VerifiedBadge } from '@/ui/VerifiedBadge';

const NAME_SIZE = 20;

/** Who is signed in. The name is a button that changes it. */
export function AccountHero({ onEdit }: { onEdit: () => void }) {
  const { t } = useTranslation('account');
  const { email: ownEmail, walletAddress } = useAuth();
  const { data: me } = useMe(true);
  const isOnX = !!useClaim(walletAddress).data?.xHandle;

  const edit = t('profileEdit.handleTitle');
  const handle = me?.profile?.handle;
  const email = ownEmail ?? me?.user.email?.trim().toLowerCase();
  return (
    <View style={styles.hero}>
      <BoltAvatar size={64} />
      {me?.profile && (
        <Touchable
          role="button"
          aria-label={handle ? `@${handle}, ${edit}` : edit}
          onPress={onEdit}
          hitSlop={10}
          style={styles.name}
        >
          <QText size={NAME_SIZE} weight="semi" numberOfLines={1} style={styles.handle}>
            {handle ? `@${handle}` : edit}
          </QText>
          {handle && isOnX && <VerifiedBadge size={16} />}
          <Ionicons name="pencil" size={14} color={qel.sub} />
        </Touchable>
      )}
      {!me && (
        <LoadingBox>
          <SkelText size={NAME_SIZE} chars={12} />
        </LoadingBox>
      )}
      {email && (
        <QText size={13} color={qel.sub} numberOfLines={1} ellipsizeMode="middle">
          {email}
        </QText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  hero: { alignItems: 'center', gap: 8, paddingVertical: 8 },
  name: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 8 },
  handle: { flexShrink: 1 },
});
