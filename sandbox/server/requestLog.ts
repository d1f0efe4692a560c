import type { ClientEvent } from '@contract/backend';

export interface LoggedRequest {
  id: number;
  at: number;
  method: string;
  path: string;
  body?: unknown;
  /** Who signed it, as recovered from the bytes. */
  signer?: string | null;
  /** Null when the answer was withheld. */
  status: number | null;
  answer?: unknown;
}

interface Entry extends Omit<LoggedRequest, 'body' | 'answer'> {
  bodyText: string;
  answerText: string;
}

const KEPT_REQUESTS = 2000;
const KEPT_REPORTS = 200;
/** Of longer texts only the length is kept: a day of order books must fit in memory. */
const KEPT_CHARACTERS = 8000;

/** The last requests, for tests and for whoever wants to see what the app sent. */
export class RequestLog {
  private entries: Entry[] = [];
  private reports: ClientEvent[] = [];
  private lastId = 0;

  add(request: Omit<Entry, 'id'>) {
    this.entries.push({
      ...request,
      id: ++this.lastId,
      bodyText: kept(request.bodyText),
      answerText: kept(request.answerText),
    });
    // Cut in steps: moving two thousand entries with every request would be felt.
    if (this.entries.length > KEPT_REQUESTS * 1.5) {
      this.entries = this.entries.slice(-KEPT_REQUESTS);
    }
  }

  /** Requests with a higher id, oldest first. */
  since(id: number): LoggedRequest[] {
    return this.entries
      .filter((entry) => entry.id > id)
      .map(({ bodyText, answerText, ...entry }) => ({
        ...entry,
        ...(bodyText && { body: parsed(bodyText) }),
        ...(answerText && { answer: parsed(answerText) }),
      }));
  }

  addReports(events: ClientEvent[]) {
    this.reports = [...this.reports, ...events].slice(-KEPT_REPORTS);
  }

  /** What the clients reported about themselves, oldest first. */
  peekReports(): ClientEvent[] {
    return this.reports;
  }

  clear() {
    this.entries = [];
    this.reports = [];
  }
}

function kept(text: string): string {
  return text.length > KEPT_CHARACTERS ? `(${text.length} characters)` : text;
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}
