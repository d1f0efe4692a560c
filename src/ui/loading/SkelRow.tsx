import { memo, type ComponentType } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { qel } from '../tokens';
import { SkelBlock } from './SkelBlock';
import { SKEL_ROW_H, type SkelRowVariant, type SkelTone } from './skeleton';
import { SkelText } from './SkelText';

export interface SkelRowProps {
  /** Any other text draws the key-value line. */
  variant?: SkelRowVariant;
  tone?: SkelTone;
  testID?: string;
}

/** A ready-made row of one of the app's common lists. */
export const SkelRow = memo(function SkelRow({ variant = 'kv', tone, testID }: SkelRowProps) {
  const { width } = useWindowDimensions();
  const known = Object.hasOwn(rows, variant) ? variant : 'kv';
  const Row = rows[known];
  return (
    <View aria-hidden testID={testID} style={{ height: SKEL_ROW_H[known] }}>
      <Row w={width} tone={tone} />
    </View>
  );
});

interface RowProps {
  /** Width of the window, from which the right-hand shapes know their place. */
  w: number;
  tone?: SkelTone;
}

function MarketRow({ w, tone }: RowProps) {
  return (
    <View style={styles.market}>
      <SkelBlock width={28} height={28} radius={14} x={16} tone={tone} />
      <View style={styles.name}>
        <SkelText width={96} size={15} x={54} tone={tone} />
        <SkelText width={64} size={11} x={54} tone={tone} />
      </View>
      <View style={styles.price}>
        <SkelText width={72} size={15} x={w - 188} tone={tone} />
        <SkelText width={48} size={11} x={w - 164} tone={tone} />
      </View>
      <SkelBlock width={78} height={30} x={w - 94} tone={tone} />
    </View>
  );
}

function HistoryRow({ w, tone }: RowProps) {
  return (
    <View style={styles.history}>
      <View style={styles.ends}>
        <SkelText width={124} size={16} x={16} tone={tone} />
        <SkelText width={92} size={12} x={w - 108} tone={tone} />
      </View>
      <SkelText width={68} size={12} x={16} tone={tone} style={styles.historyTime} />
      <KeyValue w={w} tone={tone} widths={[84, 112]} />
      <KeyValue w={w} tone={tone} widths={[48, 128]} />
      <KeyValue w={w} tone={tone} widths={[56, 52]} />
    </View>
  );
}

function KeyValueRow(row: RowProps) {
  return <KeyValue {...row} widths={[88, 72]} />;
}

function KeyValue({ w, tone, widths: [key, value] }: RowProps & { widths: [number, number] }) {
  return (
    <View style={[styles.ends, styles.keyValue]}>
      <SkelText width={key} size={13} x={16} tone={tone} />
      <SkelText width={value} size={13} x={w - 16 - value} tone={tone} />
    </View>
  );
}

function PositionRow({ w, tone }: RowProps) {
  const column = (w - 48) / 3;
  const x2 = 16 + column + 8;
  return (
    <View style={styles.position}>
      <View style={styles.items}>
        <SkelBlock width={20} height={20} radius={3} x={16} tone={tone} />
        <SkelText width={92} size={15} x={44} tone={tone} />
        <SkelBlock width={34} height={18} radius={3} x={144} tone={tone} />
        <SkelBlock width={58} height={18} radius={3} x={186} tone={tone} />
      </View>
      <View style={styles.items}>
        <View style={styles.twoThirds}>
          <SkelText width={62} size={10} x={16} tone={tone} />
          <SkelText width={112} size={19} x={16} tone={tone} />
        </View>
        <View style={styles.lastThird}>
          <SkelText width={26} size={10} x={w - 42} tone={tone} />
          <SkelText width={64} size={15} x={w - 80} tone={tone} />
        </View>
      </View>
      <View style={styles.items}>
        <Cell widths={[58, 66]} x={16} tone={tone} />
        <Cell widths={[70, 48]} x={x2} tone={tone} />
        <Cell widths={[50, 30]} x={w - 66} tone={tone} isLast />
      </View>
      <View style={styles.items}>
        <Cell widths={[86, 64]} x={16} tone={tone} />
        <Cell widths={[84, 64]} x={x2} tone={tone} />
        <Cell widths={[78, 60]} x={w - 94} tone={tone} isLast />
      </View>
      <View style={styles.items}>
        {[16, x2, x2 + column + 8].map((x) => (
          <SkelBlock key={x} height={32} radius={6} x={x} tone={tone} style={styles.third} />
        ))}
      </View>
    </View>
  );
}

interface CellProps {
  /** Of its label and its value. */
  widths: [number, number];
  x: number;
  tone?: SkelTone;
  isLast?: boolean;
}

function Cell({ widths: [label, value], x, tone, isLast = false }: CellProps) {
  return (
    <View style={[styles.cell, isLast && styles.right]}>
      <SkelText width={label} size={10} x={x} tone={tone} />
      <SkelText width={value} size={12} x={x} tone={tone} />
    </View>
  );
}

const rows: Record<SkelRowVariant, ComponentType<RowProps>> = {
  market: MarketRow,
  history: HistoryRow,
  kv: KeyValueRow,
  position: PositionRow,
};

const line = { borderBottomWidth: 1, borderBottomColor: qel.line };

const styles = StyleSheet.create({
  market: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 16 },
  name: { flex: 1, gap: 2 },
  price: { width: 104, marginRight: 12, gap: 1, alignItems: 'flex-end' },
  history: { flex: 1, paddingHorizontal: 16, paddingVertical: 14, ...line },
  historyTime: { marginTop: 2, marginBottom: 8 },
  ends: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  keyValue: { height: SKEL_ROW_H.kv },
  position: { flex: 1, paddingHorizontal: 16, paddingVertical: 12, gap: 10, ...line },
  items: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  twoThirds: { flex: 2, gap: 1 },
  lastThird: { flex: 1, gap: 1, alignItems: 'flex-end' },
  third: { flex: 1 },
  cell: { flex: 1, gap: 2 },
  right: { alignItems: 'flex-end' },
});
