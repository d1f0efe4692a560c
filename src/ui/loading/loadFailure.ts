import { isRecord } from '@/lib/record';

export type LoadFailure =
  | { kind: 'timeout' | 'venueThrottled' | 'network' | 'server' | 'rateLimited' | 'venue' }
  | { kind: 'http'; status: number }
  | { kind: 'message'; message: string }
  | { kind: 'unknown' };

const UNKNOWN: LoadFailure = { kind: 'unknown' };

const NETWORK_WORDS =
  /network request failed|failed to fetch|fetch failed|load failed|network error|internet connection|offline/i;

/**
 * Errors are told apart by their fields, not by their classes: half of them are made in folders
 * that build on this one.
 */
export function loadFailureKind(error: unknown): LoadFailure {
  if (!isRecord(error)) return UNKNOWN;
  const { kind, status } = error;
  const name = textOrEmpty(error.name);
  const message = textOrEmpty(error.message);

  if (name === 'FetchDeadlineError') return { kind: 'timeout' };
  if (name === 'VenueHeldError' && (error.reason === 'backoff' || error.reason === 'probe')) {
    return { kind: 'venueThrottled' };
  }
  if (name === 'VenueHeldError' && error.reason === 'outage') return { kind: 'venue' };
  if (kind === 'timeout' || kind === 'network') return { kind };
  if (kind === 'throttled') return { kind: 'venueThrottled' };
  if (kind === 'http' && typeof status === 'number') return { kind, status };
  if (name.endsWith('TimeoutError')) return { kind: 'timeout' };
  if (
    name === 'VorloApiError' ||
    (typeof error.code === 'string' && typeof error.retryable === 'boolean')
  ) {
    return backendFailure(error.code, message);
  }
  if (typeof status === 'number' && Number.isInteger(status) && status >= 100 && status <= 599) {
    return { kind: 'http', status };
  }
  return NETWORK_WORDS.test(message) ? { kind: 'network' } : UNKNOWN;
}

/** For reports, not for users. `source` "venue" tells the venue's timeouts from the backend's. */
export function loadFailureReason(error: unknown, source?: 'venue'): string {
  const failure = loadFailureKind(error);
  const prefix = source ? `${source} ` : '';
  switch (failure.kind) {
    case 'timeout':
      return `${prefix}timeout`;
    case 'http':
      return source && failure.status === 429
        ? 'venue throttled'
        : `${prefix}http ${failure.status}`;
    case 'venueThrottled':
      return 'venue throttled';
    case 'rateLimited':
      return 'rate limited';
    case 'venue':
      return 'venue unavailable';
    case 'message':
      return `api: ${failure.message}`;
    default:
      return failure.kind;
  }
}

const MACHINE_WORDS = [
  /[{}<>[\]\\`]|https?:\/\/|\b0x[0-9a-f]{6,}/i,
  // A snake-case name.
  /\b[a-z0-9]+_[a-z0-9_]+/i,
  /\b(undefined|null|NaN|exception|stack|errno|ETIMEDOUT|ECONN\w*)\b/,
  // An error's class, or a line of a stack trace.
  /\w+Error\b|\bat \w+[.(]/,
];

/** Whether a text reads like a sentence for people rather than a program's own words. */
export function isUserFacingMessage(value: unknown): value is string {
  if (typeof value !== 'string') return false;
  const text = value.trim();
  return text.length >= 3 && text.length <= 160 && !MACHINE_WORDS.some((words) => words.test(text));
}

function backendFailure(code: unknown, message: string): LoadFailure {
  if (code === 'INTERNAL' || code === 'UNAVAILABLE') return { kind: 'server' };
  if (code === 'RATE_LIMITED') return { kind: 'rateLimited' };
  if (code === 'VENUE_UNAVAILABLE') return { kind: 'venue' };
  return isUserFacingMessage(message) ? { kind: 'message', message: message.trim() } : UNKNOWN;
}

const textOrEmpty = (value: unknown) => (typeof value === 'string' ? value : '');
