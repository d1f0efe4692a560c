/** Never drawn: the entry gate stands in its place. */
export default function PositionsScreen() {
  return null;
}
