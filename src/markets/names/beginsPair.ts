/**
 * Whether a text, in small letters, goes on from a base into its quote: "btcusdc", "btc/usdc",
 * "btc-us". People write a pair in many ways, and paste it as a screen shows it.
 */
export function beginsPair(typed: string, base: string, quote: string): boolean {
  const rest = typed.slice(base.length);
  return typed.startsWith(base) && quote.toLowerCase().startsWith(rest.replace(/^[\s/-]+/, ''));
}
