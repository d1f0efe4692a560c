/** As the user's own clock has it: 2026-01-02 03:04:05. A time that is not known is "—". */
export function fmtDateTime(ms: number): string {
  if (Number.isNaN(ms)) return '—';
  const time = new Date(ms);
  const two = (part: number) => String(part).padStart(2, '0');
  const date = [time.getFullYear(), two(time.getMonth() + 1), two(time.getDate())].join('-');
  return `${date} ${[time.getHours(), time.getMinutes(), time.getSeconds()].map(two).join(':')}`;
}

/** Hours and minutes on the user's own clock: 09:05. */
export const fmtClock = (ms: number): string => fmtDateTime(ms).slice(11, 16);

/** How long something lasted, to the minute: 2d 3h 15m. */
export function fmtLasting(ms: number): string {
  const minutes = Number.isFinite(ms) ? Math.max(0, Math.floor(ms / 60_000)) : 0;
  const days = Math.floor(minutes / 1440);
  const hours = Math.floor(minutes / 60) % 24;
  return [days > 0 && `${days}d`, (days > 0 || hours > 0) && `${hours}h`, `${minutes % 60}m`]
    .filter(Boolean)
    .join(' ');
}
