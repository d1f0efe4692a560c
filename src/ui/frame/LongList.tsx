import { memo, useContext, useEffect, useRef, useState, type ReactElement } from 'react';
import { View } from 'react-native';
import { measureEdges } from '@/platform/measureEdges';
import { useStableCallback } from '../useStableCallback';
import { nearRows, type NearRows } from './nearRows';
import { PageWindowContext } from './pageWindow';

/** So many are drawn at first, and lists of so many are always drawn whole. */
const FEW_ROWS = 10;
const AT_FIRST: NearRows = { of: 0, first: 0, end: FEW_ROWS, above: 0, below: 0 };
/** Once less than this is drawn above or below the view, so much is: not every frame brings a row. */
const NEEDED_SCREENS = 0.5;
const DRAWN_SCREENS = 1;

interface LongListProps<Row> {
  rows: readonly Row[];
  keyOf: (row: Row) => string;
  renderRow: (row: Row) => ReactElement;
}

/**
 * A list among other things on a page that scrolls. Of hundreds of rows it draws only those in view,
 * and those that up to a screen's length of scrolling would show.
 */
export function LongList<Row>({ rows, keyOf, renderRow }: LongListProps<Row>) {
  const page = useContext(PageWindowContext);
  const frame = useRef<View>(null);
  const heights = useRef(new Map<string, number>());
  const [near, setNear] = useState<NearRows | null>(null);
  const isLong = page !== null && rows.length > FEW_ROWS;

  const follow = useStableCallback(() => {
    if (!isLong) return;
    page.measure((seen) =>
      measureEdges(frame.current, ({ top }) => {
        const screenHeight = seen.bottom - seen.top;
        if (screenHeight <= 0) return; // the page is out of sight
        const allHeights = rows.map((row) => heights.current.get(keyOf(row)));
        const within = (screens: number) =>
          nearRows(allHeights, {
            top: seen.top - top - screens * screenHeight,
            bottom: seen.bottom - top + screens * screenHeight,
          });
        const [needed, next] = [within(NEEDED_SCREENS), within(DRAWN_SCREENS)];
        // Of these rows none was ever drawn: the last list may have been drawn far below them.
        if (!needed || !next) return setNear(null);
        setNear((last) => (last && covers(last, needed) ? last : next));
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

  const { first, end, above, below } = near ?? AT_FIRST;
  const drawn = isLong ? rows.slice(first, end) : rows;
  return (
    <View ref={frame}>
      {isLong && <View style={{ height: above }} />}
      {drawn.map((row) => (
        <DrawnRow key={keyOf(row)} row={row} renderRow={renderRow} onHeight={noteHeight} />
      ))}
      {isLong && <View style={{ height: below }} />}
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

/** Nothing has to be drawn for what is needed now. */
const covers = (drawn: NearRows, needed: NearRows) =>
  drawn.of === needed.of && drawn.first <= needed.first && drawn.end >= needed.end;
