import { StyleSheet, View } from 'react-native';
import { Skel } from '@/ui/loading/Skel';
import { QR_SIDE } from './OpenAddress';

export const AddressSkeleton = () => (
  <View style={styles.centred}>
    <Skel.Block tone="card" width={QR_SIDE} height={QR_SIDE} radius={12} />
    <Skel.Text tone="card" width={172} size={14} />
    <View style={styles.address}>
      <View style={styles.lines}>
        <Skel.Text tone="card" width={96} size={12} />
        <Skel.Block tone="card" height={17} />
        <Skel.Block tone="card" height={17} width="62%" />
      </View>
      <Skel.Block tone="card" width={44} height={44} radius={22} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  centred: { alignItems: 'center', gap: 12 },
  address: { flexDirection: 'row', alignItems: 'center', gap: 12, alignSelf: 'stretch' },
  lines: { flex: 1, gap: 6 },
});
