import type { Ref } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { NetworkInfo } from '@/funds/networks/networks';
import { BoltAvatar } from '@/ui/BoltAvatar';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { AddressQr } from './AddressQr';

/** Where to send USDC. It stays as it was when the sheet was opened, whatever the page learns. */
export interface SharedAddress {
  address: string;
  network: NetworkInfo;
}

/** The picture that is saved and shared. */
export function DepositCard({ ref, address, network }: SharedAddress & { ref: Ref<View> }) {
  const { t } = useTranslation('qel');
  return (
    <View ref={ref} collapsable={false} style={styles.card}>
      <QText size={17} weight="semi">
        {t('deposit.shareCardTitle', { coin: 'USDC' })}
      </QText>
      <AddressQr address={address} network={network} size={200} logoSize={36} discSize={44} />
      <View style={styles.row}>
        <QText size={13} color={qel.sub}>
          {t('deposit.network')}
        </QText>
        <QText size={13} weight="semi">
          {network.ticker}
        </QText>
      </View>
      <View style={styles.row}>
        <QText size={13} color={qel.sub}>
          {t('withdraw.address')}
        </QText>
        <QText size={13} style={styles.address}>
          {address}
        </QText>
      </View>
      <View style={styles.brand}>
        <BoltAvatar size={22} />
        <QText size={13} weight="semi" color={qel.accent}>
          VORLO
        </QText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 12, padding: 16, borderRadius: 12, backgroundColor: qel.bg },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 24, alignSelf: 'stretch' },
  // A browser breaks a word only where it may become narrower than that word.
  address: { flex: 1, minWidth: 0, textAlign: 'right' },
  brand: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
