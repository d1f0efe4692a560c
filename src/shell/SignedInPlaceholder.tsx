import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { asRead } from '@/ui/loading/loadPhase';
import { Skel } from '@/ui/loading/Skel';
import { SKEL_ROW_H } from '@/ui/loading/skeleton';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { qel } from '@/ui/tokens';

const MARKET_ROWS = 8;
const HEAD_HEIGHT = 147;

/** Signed in, but neither e-mail nor wallet is known yet: the home tab in outline. */
export function SignedInPlaceholder() {
  const { width } = useWindowDimensions();
  const { phase } = useLoadPhase(asRead({ loading: true }));

  return (
    <SafeScreenView style={styles.screen}>
      <StateSlot
        phase={phase}
        minHeight={HEAD_HEIGHT + MARKET_ROWS * SKEL_ROW_H.market}
        style={styles.slot}
      >
        <View style={[styles.row, styles.search]}>
          <Skel.Block width={28} height={28} radius={14} x={16} />
          <Skel.Block height={36} radius={8} x={56} style={styles.free} />
          <Skel.Block width={28} height={28} radius={14} x={width - 44} />
        </View>
        <View style={styles.balance}>
          <Skel.Text chars={16} size={12} x={16} />
          <View style={styles.row}>
            <Skel.Text chars={8} size={30} x={16} style={styles.free} />
            <Skel.Block width={108} height={38} radius={6} x={width - 124} />
          </View>
          <Skel.Text chars={12} size={12} x={16} />
        </View>
        <Skel.List variant="market" count={MARKET_ROWS} style={styles.markets} />
      </StateSlot>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  slot: { paddingTop: 8 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  search: { marginHorizontal: 16 },
  free: { flex: 1 },
  balance: { paddingHorizontal: 16, paddingTop: 14, gap: 3 },
  markets: { marginTop: 18 },
});
