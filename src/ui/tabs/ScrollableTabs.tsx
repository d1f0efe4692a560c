import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useStableCallback } from '../useStableCallback';
import { TAB_SLOP, TabRow, type TabRowProps } from './TabRow';
import { tabScrollTarget } from './tabScroll';

/** Keeps the active tab in view. */
export function ScrollableTabs({ active, onItemLayout, ...row }: TabRowProps) {
  const scroller = useRef<ScrollView>(null);
  const strip = useRef({ width: 0, offset: 0 });
  const items = useRef(new Map<number, { x: number; width: number }>());

  const showActive = useStableCallback(() => {
    const x = tabScrollTarget(strip.current, items.current.get(active));
    if (x !== null) scroller.current?.scrollTo({ x, animated: true });
  });
  useEffect(showActive, [active, showActive]);

  return (
    <ScrollView
      ref={scroller}
      horizontal
      // Otherwise a phone takes the first tap after typing for one that closes the keyboard.
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={32}
      onScroll={(event) => {
        strip.current.offset = event.nativeEvent.contentOffset.x;
      }}
      onLayout={(event) => {
        const isFirst = strip.current.width === 0;
        strip.current.width = event.nativeEvent.layout.width;
        if (isFirst) showActive();
      }}
      style={styles.strip}
      contentContainerStyle={styles.content}
    >
      <TabRow
        {...row}
        active={active}
        onItemLayout={(index, x, width) => {
          const isFirst = !items.current.has(index);
          items.current.set(index, { x, width });
          if (isFirst && index === active) showActive();
          onItemLayout?.(index, x, width);
        }}
      />
    </ScrollView>
  );
}

/** The strip cuts off what stands out of it, also where a tab can be touched. */
const TOUCH_MARGIN = TAB_SLOP.top;

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0, marginVertical: -TOUCH_MARGIN },
  content: { paddingVertical: TOUCH_MARGIN },
});
