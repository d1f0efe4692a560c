/** Never drawn: the entry gate stands in its place. */
export default function MarketListScreen() {
  return null;
}
