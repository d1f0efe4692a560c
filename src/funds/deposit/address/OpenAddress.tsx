import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { NetworkInfo } from '@/funds/networks/networks';
import { Touchable } from '@/ui/controls/Touchable';
import { HighlightedAddress } from '@/ui/figures/HighlightedAddress';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { AddressQr } from './AddressQr';
import { useCopyAddress } from './useCopyAddress';

const QR_SIZE = 190;
/** With the white around the code. */
export const QR_SIDE = 206;

export interface OpenAddressProps {
  address: string;
  network: NetworkInfo;
  /** The least that is credited, in words. */
  minimum: string;
}

/** The address in its three forms: to scan, to compare, to copy. */
export function OpenAddress({ address, network, minimum }: OpenAddressProps) {
  const { t } = useTranslation('qel');
  const { isCopied, copyAddress } = useCopyAddress(address);
  return (
    <View style={styles.centred}>
      <AddressQr
        address={address}
        network={network}
        size={QR_SIZE}
        logoSize={34}
        discSize={38}
        label={t('deposit.depositAddress')}
      />
      <View style={styles.minimum}>
        <Ionicons name="information-circle-outline" size={16} color={qel.text} />
        <QText size={14} weight="semi">
          {minimum}
        </QText>
      </View>
      <View style={styles.address}>
        <View style={styles.lines}>
          <QText size={12} color={qel.sub}>
            {t('deposit.depositAddress')}
          </QText>
          <HighlightedAddress address={address} size={15} weight="med" />
        </View>
        <Touchable
          role="button"
          aria-label="Copy address"
          aria-selected={isCopied}
          onPress={copyAddress}
          style={({ pressed }) => [styles.copy, pressed && styles.pressed]}
        >
          <Ionicons
            name={isCopied ? 'checkmark' : 'copy-outline'}
            size={20}
            color={isCopied ? qel.up : qel.text}
          />
        </Touchable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center', gap: 12 },
  minimum: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  address: { flexDirection: 'row', alignItems: 'center', gap: 12, alignSelf: 'stretch' },
  lines: { flex: 1, gap: 4 },
  copy: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 44,
    height: 44,
    borderRadius: 22,
    backgroundColor: qel.input,
  },
  pressed: { opacity: 0.75 },
});
