import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtUsdcAmt } from '@/lib/priceFormat';
import { LoadingBox } from '@/ui/loading/LoadingBox';
import { Skel } from '@/ui/loading/Skel';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { priceText } from '../figures/priceText';
import { DepthCurves } from './DepthCurves';
import { DEPTH_PLOT_HEIGHT_PX } from './depthScales';
import { DepthSelectionLayer } from './DepthSelectionLayer';
import { useDepthModel } from './useDepthModel';
import { useDepthTouches } from './useDepthTouches';

/** Lines of the scale of amounts, from the top. */
const AMOUNTS = [1, 0.75, 0.5, 0.25, 0];

interface QelDepthProps {
  symbol: string;
  /** Of a price. */
  decimals: number;
  /** Told when a resting finger begins to select, and when that ends: the page must not scroll. */
  onActiveChange: (isActive: boolean) => void;
}

/** How much is on offer up to each price. */
export function QelDepth({ symbol, decimals, onActiveChange }: QelDepthProps) {
  const { t } = useTranslation('qel');
  const model = useDepthModel(symbol);
  const { x, touches } = useDepthTouches(onActiveChange);
  const [width, setWidth] = useState(0);
  const isDrawn = model !== null && width > 0;
  return (
    <>
      <View style={styles.legend}>
        <QText size={11}>{model?.spread == null ? '—' : `${model.spread.toFixed(2)}%`}</QText>
        <View style={styles.tick} />
        <Side color={qel.up} name={t('orderForm.bid')} />
        <Side color={qel.down} name={t('orderForm.ask')} />
      </View>
      <View
        {...touches}
        testID="depth"
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        style={styles.plot}
      >
        <View style={styles.drawing}>
          {!model && (
            <LoadingBox testID="depth-wait">
              <Skel.Block height={DEPTH_PLOT_HEIGHT_PX} />
            </LoadingBox>
          )}
          {isDrawn && <DepthCurves model={model} width={width} />}
          {model && (
            <View style={styles.amounts}>
              {AMOUNTS.map((share) => (
                <QText key={share} size={10} color={qel.sub}>
                  {fmtUsdcAmt(model.max * share)}
                </QText>
              ))}
            </View>
          )}
          {isDrawn && x !== null && (
            <DepthSelectionLayer model={model} width={width} touchX={x} decimals={decimals} />
          )}
        </View>
      </View>
      <View style={styles.prices}>
        {[model?.lo, model?.mid, model?.hi].map((price, index) => (
          <QText key={index} size={10} color={qel.sub}>
            {model ? priceText(price, decimals) : ' '}
          </QText>
        ))}
      </View>
    </>
  );
}

function Side({ color, name }: { color: string; name: string }) {
  return (
    <>
      <View style={[styles.square, { backgroundColor: color }]} />
      <QText size={11} color={qel.sub}>
        {name}
      </QText>
    </>
  );
}

const styles = StyleSheet.create({
  legend: { height: 28, flexDirection: 'row', alignItems: 'center', gap: 6 },
  tick: { width: 1, height: 10, marginHorizontal: 4, backgroundColor: qel.line },
  square: { width: 8, height: 8, borderRadius: 2 },
  plot: { height: DEPTH_PLOT_HEIGHT_PX, overflow: 'hidden' },
  // The touches are those of the plot around it, and count from its edge.
  drawing: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  amounts: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    justifyContent: 'space-between',
    alignItems: 'flex-end',
  },
  prices: {
    height: 22,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
});
