import { useEffect, useLayoutEffect, useState } from 'react';
import type { ViewToken } from 'react-native';
import { useCoinPublisher, type PublishCoins } from './useCoinPublisher';

export const ROW_VIEWABILITY = Object.freeze({ itemVisiblePercentThreshold: 20 });

type CoinOf<Row> = (row: Row) => string | null | undefined;

/** For a scrolling list: it refuses to have any of these replaced. */
interface VisibleRowsProps<Row> {
  viewabilityConfig: typeof ROW_VIEWABILITY;
  onViewableItemsChanged: (seen: { viewableItems: ViewToken<Row>[] }) => void;
}

/**
 * Live prices for the rows that somebody sees. Where several lists stand side by side as pages,
 * only those of the active page count.
 */
export function useVisibleRowCoins<Row>(coinOf: CoinOf<Row>, activePage = 0, enabled = true) {
  const publish = useCoinPublisher();
  const [pages] = useState(() => createVisiblePages<Row>(publish));
  useLayoutEffect(() => pages.nameCoinsBy(coinOf), [pages, coinOf]);
  useEffect(() => pages.turnTo(activePage, enabled), [pages, activePage, enabled]);
  return { listProps: pages.listProps };
}

function createVisiblePages<Row>(publish: PublishCoins) {
  const coinsOfPage = new Map<number, readonly string[]>();
  const propsOfPage = new Map<number, VisibleRowsProps<Row>>();
  let coinOf: CoinOf<Row> = () => null;
  let activePage = 0;
  let isEnabled = false;

  const publishActive = () => publish(coinsOfPage.get(activePage) ?? [], isEnabled);

  const newProps = (page: number): VisibleRowsProps<Row> => ({
    viewabilityConfig: ROW_VIEWABILITY,
    onViewableItemsChanged: ({ viewableItems }) => {
      const rows = viewableItems.filter(({ isViewable }) => isViewable).map(({ item }) => item);
      coinsOfPage.set(
        page,
        rows.flatMap((row) => coinOf(row) || []),
      );
      if (page === activePage) publishActive();
    },
  });

  return {
    nameCoinsBy(next: CoinOf<Row>) {
      coinOf = next;
    },
    turnTo(page: number, enabled: boolean) {
      activePage = page;
      isEnabled = enabled;
      publishActive();
    },
    /** What to spread on the list of a page. */
    listProps(page = 0): VisibleRowsProps<Row> {
      const props = propsOfPage.get(page) ?? newProps(page);
      propsOfPage.set(page, props);
      return props;
    },
  };
}
