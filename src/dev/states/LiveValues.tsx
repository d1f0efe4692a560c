/*
 * Shows one price in four situations: live, not live, missing, and as the chosen phase would have
 * it. The last has a value once isSettled accepts the phase, but is live only in ready and
 * refreshing, so in any other settled phase the price is passed as not live.
 */
import { StyleSheet, View } from 'react-native';
import { LiveValue } from '@/ui/loading/LiveValue';
import { isSettled, type LoadPhase } from '@/ui/loading/loadPhase';
import { qel } from '@/ui/tokens';
import { Block } from './Block';

const PRICE = '78,650.5';

export function LiveValues({ phase }: { phase: LoadPhase }) {
  // Without as const, weight would widen from 'semi' to string.
  const look = { size: 19, weight: 'semi' } as const;
  return (
    <Block id="livevalue" title="LiveValue — live · held · nothing · (by the phase above)">
      <View style={styles.values}>
        <LiveValue {...look} value={PRICE} live />
        <LiveValue {...look} value={PRICE} live={false} />
        <LiveValue {...look} value={null} live />
        <LiveValue
          {...look}
          color={qel.up}
          value={isSettled(phase) ? PRICE : null}
          live={phase === 'ready' || phase === 'refreshing'}
        />
      </View>
    </Block>
  );
}

const styles = StyleSheet.create({
  values: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: 10,
    paddingHorizontal: 16,
  },
});
