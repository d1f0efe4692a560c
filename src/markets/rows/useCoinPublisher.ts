import { useEffect, useState } from 'react';
import { onScreenCoins } from '@/venue/market';
import { useScreenFocusChange } from '@/venue/screen/useScreenFocusChange';

export type PublishCoins = (coins: readonly string[], enabled: boolean) => void;

/** Has the venue send prices of these coins for as long as the screen is in front. */
export function useCoinPublisher(): PublishCoins {
  const [publisher] = useState(createCoinPublisher);
  useScreenFocusChange(publisher.setFocused);
  useEffect(() => publisher.end, [publisher]);
  return publisher.publish;
}

function createCoinPublisher() {
  const owner = {};
  let isFocused = false;
  let isEnabled = false;
  let coins: readonly string[] = [];

  function apply() {
    if (!isFocused) onScreenCoins.hide(owner);
    else if (isEnabled) onScreenCoins.show(owner, coins);
    else onScreenCoins.clear(owner);
  }

  return {
    setFocused(focused: boolean) {
      isFocused = focused;
      apply();
    },
    publish(shown: readonly string[], enabled: boolean) {
      coins = shown;
      isEnabled = enabled;
      apply();
    },
    end: () => onScreenCoins.clear(owner),
  };
}
