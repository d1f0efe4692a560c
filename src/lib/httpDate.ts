const MONTHS = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');

/** Epoch milliseconds. The usual form is read by hand: engines differ in what they make of it. */
export function parseHttpDate(text: string): number | null {
  const match = /^[A-Za-z]{3}, (\d{2}) ([A-Za-z]{3}) (\d{4}) (\d{2}):(\d{2}):(\d{2}) GMT$/.exec(
    text.trim(),
  );
  const month = match ? MONTHS.indexOf(match[2]!) : -1;
  if (match && month >= 0) {
    const [day, year, hours, minutes, seconds] = [1, 3, 4, 5, 6].map((i) => Number(match[i]));
    return Date.UTC(year!, month, day, hours, minutes, seconds);
  }
  const parsed = Date.parse(text);
  return Number.isFinite(parsed) ? parsed : null;
}
