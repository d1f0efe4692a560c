import type { Ms } from '@contract/notation';
import type { Reply } from './reply';

const MINUTE_MS = 60_000;
const WEIGHT_A_MINUTE = 1200;

/** Counts what requests cost the venue, in minutes that begin with the first of them. */
export class WeightLimit {
  private since = 0;
  private spent = 0;

  /** The refusal, once the minute's weight is used up. */
  check(now: Ms): Reply | null {
    if (now - this.since >= MINUTE_MS) Object.assign(this, { since: now, spent: 0 });
    if (this.spent < WEIGHT_A_MINUTE) return null;
    const seconds = Math.ceil((this.since + MINUTE_MS - now) / 1000);
    return { status: 429, headers: { 'Retry-After': `${seconds}` }, text: '' };
  }

  add(weight: number) {
    this.spent += weight;
  }
}
