import { useLocalSearchParams, useNavigation } from 'expo-router';
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { useMarketUniverse } from '@/markets/useMarketUniverse';
import { useScreenFocusChange } from '@/venue/screen/useScreenFocusChange';
import { CONSUMED_PARAMS, readFuturesRoute } from './futuresRoute';
import { rememberLastPerpSymbol, useLastPerpSymbolStore } from './lastPerpSymbol';
import { createMarketChoice } from './marketChoice';
import { rememberSpotPair, rememberTradeClass } from './tradeSession';

const CONSUMED = Object.fromEntries(CONSUMED_PARAMS.map((name) => [name, undefined]));

/** The market of the trade tab: asked for by a link, chosen here, or shown last. */
export function useMarketChoice() {
  const route = readFuturesRoute(useLocalSearchParams());
  const { allAssets: markets } = useMarketUniverse();
  const { symbol: remembered, read: isRememberedRead } = useLastPerpSymbolStore();
  const [choice] = useState(() =>
    createMarketChoice({ markets, remembered }, rememberLastPerpSymbol, route.symbol),
  );

  useLayoutEffect(
    () => choice.learn({ markets, remembered, isRememberedRead }),
    [choice, markets, remembered, isRememberedRead],
  );
  useScreenFocusChange((isFocused) => {
    if (isFocused) choice.noteSeen();
  });

  const navigation = useNavigation();
  const follow = useEffectEvent(() => {
    const { cls, spotIndex, symbol, price, amount, picker } = route;
    const asked = [symbol, price, amount, picker].some((part) => part !== undefined);
    if (!cls && !asked) return;
    if (cls ?? symbol ?? picker) rememberTradeClass(cls ?? 'futures');
    if (spotIndex !== undefined) rememberSpotPair(spotIndex);
    if (asked) choice.request({ symbol, price, amount, picker });
    // Coming back to the tab must not ask for it again.
    navigation.setParams(CONSUMED as never);
  });
  const asked = JSON.stringify(route);
  useEffect(() => follow(), [asked]);

  return {
    ...useStore(choice.store),
    select: choice.select,
    forgetServed: choice.forgetServed,
  };
}
