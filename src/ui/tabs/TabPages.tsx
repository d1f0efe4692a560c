import { memo, useEffect, useRef, useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useReduceMotion } from '../useReduceMotion';
import { useStableCallback } from '../useStableCallback';
import { createPageTurns } from './pageTurns';

export interface TabPagesProps {
  /** Names of the pages, from left to right. */
  tabs: readonly string[];
  active: number;
  /** The user has swiped to this page: make it the active one. */
  onChange: (index: number) => void;
  /** Of one page. */
  width: number;
  /** Called for the active page and its neighbours. Others keep what they showed last. */
  renderPage: (index: number) => ReactNode;
}

/** Without a new offset for so long a scroll has ended: a browser does not tell. */
const RESTED_MS = 200;

/** The pages under a row of tabs. They follow each other: by a swipe, and when the owner asks. */
export function TabPages({ tabs, active, onChange, width, renderPage }: TabPagesProps) {
  const scroller = useRef<ScrollView>(null);
  const isStill = useReduceMotion();
  const scrollTo = useStableCallback((x: number, animated: boolean) =>
    scroller.current?.scrollTo({ x, animated }),
  );
  const onTurn = useStableCallback((page: number) => {
    if (page < tabs.length) onChange(page);
  });
  const [turns] = useState(() => createPageTurns({ page: active, scrollTo, onTurn }));
  const [start] = useState({ x: active * width, y: 0 });
  const resting = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(resting.current), []);

  useEffect(() => turns.show(active, !isStill), [turns, active, isStill]);

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      contentOffset={start}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={32}
      onContentSizeChange={(all) => turns.resized(all / tabs.length)}
      onScroll={({ nativeEvent }) => {
        turns.scrolled(nativeEvent.contentOffset.x);
        clearTimeout(resting.current);
        resting.current = setTimeout(turns.rested, RESTED_MS);
      }}
      style={styles.pages}
    >
      {tabs.map((tab, index) => {
        const isNear = Math.abs(index - active) <= 1;
        return (
          <View key={tab} role="tabpanel" aria-label={tab} style={[styles.page, { width }]}>
            <Page isNear={isNear}>{isNear && renderPage(index)}</Page>
          </View>
        );
      })}
    </ScrollView>
  );
}

/** A page that leaves by a long way is still seen on it, so it is not emptied. */
const Page = memo(
  function Page({ children }: { isNear: boolean; children: ReactNode }) {
    return children;
  },
  (_, { isNear }) => !isNear,
);

const styles = StyleSheet.create({
  pages: { flex: 1 },
  // A browser puts a frame of its own around each page: in it a page would grow with its list.
  page: { maxHeight: '100%' },
});
