const ADJECTIVES =
  'Diamond Alpha Turbo Liquid Bullish Bearish Stealth Silent Early Sleepy Hungry Lucky Fearless Patient Steady Calm Sharp Quick Humble Zen Mega Hyper Nightly Golden Cosmic Neon Spicy Bold Clever Swift'.split(
    ' ',
  );
const NOUNS =
  'Whale Dolphin Shrimp Bull Bear Wolf Shark Hawk Fox Falcon Eagle Lynx Scalper Sniper Hodler Chartist Quant Trader Wick Candle Breakout Delta Gamma Theta Vega Tick Spread Ladder Hedge Rally Squeeze Signal Momentum Trend Pivot Swing'.split(
    ' ',
  );

/** Such as CalmHawk. */
export const randomHandle = (random = Math.random): string =>
  oneOf(ADJECTIVES, random) + oneOf(NOUNS, random);

const oneOf = (words: string[], random: () => number) =>
  words[Math.floor(random() * words.length)]!;
