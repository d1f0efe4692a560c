import { StyleSheet, View } from 'react-native';
import { NetworkLogo } from '@/funds/networks/NetworkLogo';
import type { NetworkInfo } from '@/funds/networks/networks';
import { QrCode } from '@/ui/sharing/QrCode';
import { colors } from '@/ui/tokens';

const MARGIN = 8;

interface AddressQrProps {
  /** Empty: nobody may see it now. */
  address: string;
  network: NetworkInfo;
  /** Of the code, in points. */
  size: number;
  /** Of the network's logo at its centre, and of the white disc under it. */
  logoSize: number;
  discSize: number;
  label?: string;
}

export function AddressQr({ address, network, size, logoSize, discSize, label }: AddressQrProps) {
  const side = size + 2 * MARGIN;
  return (
    <View style={[styles.paper, { width: side, height: side }]}>
      {address !== '' && <QrCode value={address} size={size} margin={MARGIN} label={label} />}
      <View style={styles.center}>
        <View style={[styles.disc, { padding: (discSize - logoSize) / 2 }]}>
          <NetworkLogo network={network} size={logoSize} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  paper: { borderRadius: 12, overflow: 'hidden', backgroundColor: colors.bg.iconPlate },
  center: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  disc: { borderRadius: 999, backgroundColor: colors.bg.iconPlate },
});
