/** Never drawn: the entry gate stands in its place. */
export default function HomeScreen() {
  return null;
}
