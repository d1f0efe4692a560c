import { memo, useContext, useEffect, useRef, useState, type ReactElement } from 'react';
import { View } from 'react-native';
import { measureEdges } from '@/platform/measureEdges';
import { useStableCallback } from '../useStableCallback';
import { nearRows, type NearRows } from './nearRows';
import { PageWindowContext } from './pageWindow';

/** So many are drawn at first, and lists of so many are always drawn whole. */
const FEW_ROWS = 10;

interface LongListProps<Row> {
  rows: readonly Row[];
  keyOf: (row: Row) => string;
  renderRow: (row: Row) => ReactElement;
}

/**
 * A list among other things on a page that scrolls. Of hundreds of rows it draws only those in view,
 * and those that a screen's length of scrolling would show.
 */
export function LongList<Row>({ rows, keyOf, renderRow }: LongListProps<Row>) {
  const page = useContext(PageWindowContext);
  const frame = useRef<View>(null);
  const heights = useRef(new Map<string, number>());
  const [near, setNear] = useState<NearRows>({ first: 0, end: FEW_ROWS, above: 0, below: 0 });
  const isLong = page !== null && rows.length > FEW_ROWS;

  const follow = useStableCallback(() => {
    if (!isLong) return;
    page.measure((seen) =>
      measureEdges(frame.current, ({ top }) => {
        const ahead = seen.bottom - seen.top;
        if (ahead <= 0) return; // the page is out of sight
        const next = nearRows(
          rows.map((row) => heights.current.get(keyOf(row))),
          { top: seen.top - top - ahead, bottom: seen.bottom - top + ahead },
        );
        if (next) setNear((last) => (isSame(last, next) ? last : next));
      }),
    );
  });
  useEffect(() => page?.watch(follow), [page, follow]);
  useEffect(follow, [follow, rows.length]);
  const noteHeight = useStableCallback((row: Row, height: number) => {
    const key = keyOf(row);
    if (height === 0 || heights.current.get(key) === height) return;
    heights.current.set(key, height);
    follow();
  });

  const drawn = isLong ? rows.slice(near.first, near.end) : rows;
  return (
    <View ref={frame}>
      {isLong && <View style={{ height: near.above }} />}
      {drawn.map((row) => (
        <DrawnRow key={keyOf(row)} row={row} renderRow={renderRow} onHeight={noteHeight} />
      ))}
      {isLong && <View style={{ height: near.below }} />}
    </View>
  );
}

interface DrawnRowProps<Row> extends Pick<LongListProps<Row>, 'renderRow'> {
  row: Row;
  onHeight: (row: Row, height: number) => void;
}

/** Stays as it is while others come and go. */
const DrawnRow = memo(function DrawnRow<Row>({ row, renderRow, onHeight }: DrawnRowProps<Row>) {
  return (
    <View onLayout={({ nativeEvent }) => onHeight(row, nativeEvent.layout.height)}>
      {renderRow(row)}
    </View>
  );
}) as <Row>(props: DrawnRowProps<Row>) => ReactElement;

const isSame = (one: NearRows, other: NearRows) =>
  one.first === other.first &&
  one.end === other.end &&
  one.above === other.above &&
  one.below === other.below;
