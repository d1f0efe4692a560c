import { EXPIRY_CLOCK_SKEW_MS } from '@/execution/posting/venueClock';
import { parseHttpDate } from '@/lib/httpDate';

/**
 * The time of the one who wrote the permit in this answer: by the clock of a phone that is an hour
 * off, every permit would have run out, or run for too long.
 */
export function permitTime({ headers }: Response): number | undefined {
  const writtenAt = parseHttpDate(headers.get('Date') ?? '');
  return writtenAt === null ? undefined : writtenAt + EXPIRY_CLOCK_SKEW_MS;
}
