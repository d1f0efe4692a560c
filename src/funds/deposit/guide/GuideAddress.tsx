import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { Touchable } from '@/ui/controls/Touchable';
import { LoadingBox } from '@/ui/loading/LoadingBox';
import { Skel } from '@/ui/loading/Skel';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useCopyAddress } from '../address/useCopyAddress';

const BUTTON_HEIGHT = 48;

/** @param props.ready whatever is sent to the address now is noticed */
export function GuideAddress({ ready }: { ready: boolean }) {
  const { t } = useTranslation('qel');
  const { walletAddress = '' } = useAuth();
  const { isCopied, copyAddress } = useCopyAddress(walletAddress);
  if (!ready) {
    return (
      <LoadingBox>
        <Skel.Block height={BUTTON_HEIGHT} radius={8} />
        <Skel.Text width={236} size={11} style={[styles.address, styles.below]} />
      </LoadingBox>
    );
  }
  const color = isCopied ? qel.up : qel.onAccent;
  const title = t(isCopied ? 'deposit.copied' : 'deposit.copyMyAddress');
  return (
    <>
      <Touchable
        role="button"
        aria-label={title}
        onPress={copyAddress}
        style={({ pressed }) => [
          styles.button,
          isCopied && styles.copied,
          pressed && styles.pressed,
        ]}
      >
        <Ionicons name={isCopied ? 'checkmark' : 'copy-outline'} size={16} color={color} />
        <QText size={14} weight="semi" color={color}>
          {title}
        </QText>
      </Touchable>
      <QText size={11} color={qel.sub} style={styles.address}>
        {walletAddress}
      </QText>
    </>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    height: BUTTON_HEIGHT,
    borderRadius: 8,
    backgroundColor: qel.accent,
  },
  // The green check would not be seen on the accent colour.
  copied: { backgroundColor: qel.upBg },
  pressed: { opacity: 0.85 },
  address: { alignSelf: 'center' },
  below: { marginTop: 16 },
});
