/** The time of day of an ISO 8601 text, as it is written there. */
export function asOfTime(iso: string | undefined): string {
  if (!iso) return '—';
  const time = iso.indexOf('T') + 1;
  return time > 0 ? iso.slice(time, time + 8) : iso;
}
