import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Line, Path } from 'react-native-svg';
import { clamp } from '@/lib/clamp';
import { fmtPct } from '@/lib/numberFormat';
import { fmtPrice, fmtUsdcAmt } from '@/lib/priceFormat';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { depthSelection, type DepthModel } from './depthModel';
import { DEPTH_PLOT_HEIGHT_PX, depthScales } from './depthScales';
import { stepPath } from './stepPath';

const DEPTH_TIP_WIDTH_PX = 118;
const TIP_GAP_PX = 8;

interface DepthSelectionLayerProps {
  model: DepthModel;
  width: number;
  /** Where the finger is. */
  touchX: number;
  decimals: number;
}

/** What there is to be had as far from the middle as the finger is, on both sides. */
export function DepthSelectionLayer({ model, width, touchX, decimals }: DepthSelectionLayerProps) {
  const scales = depthScales(model, width);
  const share = clamp(touchX / width, 0, 1);
  const { distance, bid, ask } = depthSelection(model, share);
  const tipLeft = (left: number) => clamp(left, 0, width - DEPTH_TIP_WIDTH_PX);
  const sides = [
    {
      color: qel.up,
      point: bid,
      range: distance === 0 ? 0 : -distance,
      taken: model.bids.filter(({ price }) => price >= bid.price),
      left: tipLeft(scales.x(bid.price) - DEPTH_TIP_WIDTH_PX - TIP_GAP_PX),
    },
    {
      color: qel.down,
      point: ask,
      range: distance,
      taken: model.asks.filter(({ price }) => price <= ask.price),
      left: tipLeft(scales.x(ask.price) + TIP_GAP_PX),
    },
  ];
  return (
    <View style={styles.layer}>
      <Svg width={width} height={DEPTH_PLOT_HEIGHT_PX}>
        {sides.map(({ color, point, taken }) => {
          const [x, y] = [scales.x(point.price), scales.y(point.cum)];
          const area = stepPath(taken, { ...scales, endX: x, baseY: DEPTH_PLOT_HEIGHT_PX });
          return [
            area && <Path key={`${color}-area`} d={area} fill={color} fillOpacity={0.28} />,
            <Line
              key={`${color}-line`}
              x1={x}
              x2={x}
              y1={0}
              y2={DEPTH_PLOT_HEIGHT_PX}
              stroke={qel.sub}
              strokeDasharray="4,4"
            />,
            <Circle key={`${color}-glow`} cx={x} cy={y} r={7} fill={color} fillOpacity={0.3} />,
            <Circle key={color} cx={x} cy={y} r={3.5} fill={color} />,
          ];
        })}
      </Svg>
      {sides.map(({ color, point, range, left }) => (
        <Tip
          key={color}
          left={left}
          color={color}
          range={range}
          price={fmtPrice(point.price, decimals)}
          amount={fmtUsdcAmt(point.cum)}
        />
      ))}
    </View>
  );
}

interface TipProps {
  left: number;
  color: string;
  /** In percent of the middle, signed. */
  range: number;
  price: string;
  amount: string;
}

function Tip({ left, color, range, price, amount }: TipProps) {
  const { t } = useTranslation('qel');
  const rows = [
    [t('orderForm.range'), range === 0 ? '+0.00%' : fmtPct(range), color],
    [t('orderForm.price'), price, qel.text],
    [t('orderForm.amount'), amount, qel.text],
  ] as const;
  return (
    <View style={[styles.tip, { left }]}>
      {rows.map(([label, value, valueColor]) => (
        <View key={label} style={styles.row}>
          <QText size={10}>{label}</QText>
          <QText size={10} weight="med" color={valueColor} numberOfLines={1}>
            {value}
          </QText>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0 },
  tip: {
    position: 'absolute',
    top: 64,
    width: DEPTH_TIP_WIDTH_PX,
    gap: 3,
    padding: 8,
    borderRadius: 6,
    backgroundColor: '#000000',
  },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 6 },
});
