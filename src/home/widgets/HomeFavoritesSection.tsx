/*
 * Shows the starred markets on Home, perpetuals first and then spot pairs, inside a `HomeWidget`
 * that handles loading, failure and the empty state. Both kinds come from `useFavoriteMarkets`,
 * are cut to size here, and have their coins reported as on screen.
 */
import { useTranslation } from 'react-i18next';
import { useOnScreenCoins } from '@/markets/rows/useOnScreenCoins';
import { SPOT_TAB_FAVORITES, spotTabRows } from '@/spot/pairs/spotTabs';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { useFavoriteMarkets } from '../favorites/useFavoriteMarkets';
import { HomeSpotRow } from './HomeSpotRow';
import { HomeWidget } from './HomeWidget';
import { MoverRow } from './MoverRow';
import { HOME_FAVORITES_MIN_H, HOME_WIDGET_ROWS, homeWidgetBodyHeight } from './widgetSizes';

const ALL_MARKETS = { pathname: '/qmarkets', params: { cls: 'futures' } } as const;

/** What the user has starred: perpetual markets, then pairs. */
export function HomeFavoritesSection() {
  const { t } = useTranslation('qel');
  const favorites = useFavoriteMarkets();
  // The limit holds for each kind, so with many of both the widget shows up to twice
  // `HOME_WIDGET_ROWS`.
  const perps = favorites.perps.slice(0, HOME_WIDGET_ROWS);
  const pairs = spotTabRows(favorites.pairs, SPOT_TAB_FAVORITES, '', null).slice(
    0,
    HOME_WIDGET_ROWS,
  );
  // Must name the same rows as are drawn below. Pairs go by `wireCoin`, perpetuals by their
  // symbol.
  useOnScreenCoins([
    ...perps.map(({ symbol }) => symbol),
    ...pairs.map(({ wireCoin }) => wireCoin),
  ]);
  // Caps the skeleton, whose height has `HOME_FAVORITES_MIN_H` as its floor even when nothing is
  // expected.
  const expected = Math.min(favorites.expected, HOME_WIDGET_ROWS);
  return (
    <HomeWidget
      more={{ tab: 'favorites' }}
      phase={favorites.phase}
      onRetry={favorites.retry}
      retrying={favorites.retrying}
      skeletonRows={expected}
      minHeight={Math.max(homeWidgetBodyHeight(expected), HOME_FAVORITES_MIN_H)}
      empty={{
        line: t('home.noFavoritesYet'),
        actionLabel: t('markets.browseMarkets'),
        onAction: () => pushGuarded(ALL_MARKETS),
      }}
    >
      {perps.map((row) => (
        <MoverRow key={row.symbol} row={row} />
      ))}
      {pairs.map((row) => (
        <HomeSpotRow key={row.index} row={row} />
      ))}
    </HomeWidget>
  );
}
