export type FaultPlace = 'backend' | 'venue' | 'stream' | 'login' | 'site' | 'effect';

export interface FaultReply {
  status?: number;
  headers?: Record<string, string>;
  /** A text goes out as it stands, anything else as JSON. */
  body?: unknown;
  /** Merged into the answer that would have been given. */
  patch?: Record<string, unknown>;
}

export interface Fault {
  on: FaultPlace;
  /** A path, a request or action type, or fields that the request has; without it everything matches. */
  match?: string | Record<string, unknown>;
  /** False: the request is answered without being carried out. */
  execute?: boolean;
  /** `close` ends the connection, `hang` never answers, `stall` stops in the middle of the body. */
  reply?: 'close' | 'hang' | 'stall' | 'drop' | FaultReply;
  /** 0: until it is ended. */
  times?: number;
  /** What waits goes out at once when the fault is ended. */
  delayMs?: number;
}

/** One that falls on something now. */
export interface TakenFault extends Fault {
  id: number;
}

/** What a fault may be matched with. */
export interface Occasion {
  names: (string | undefined)[];
  record?: unknown;
}

/** Without a subscription named, a fault of the streams falls on whole sockets. */
type StruckPlace = FaultPlace | 'socket';

interface ActiveFault {
  id: number;
  place: StruckPlace;
  fault: Fault;
  left: number;
}

/** Faults that were ordered at the control port; each serves as often as it was ordered for. */
export class Faults {
  private active: ActiveFault[] = [];
  private lastId = 0;
  /** Answers that are held back by a fault, by its id. */
  private delayed = new Map<() => void, number>();

  add(fault: Fault): number {
    const id = ++this.lastId;
    const place = fault.on === 'stream' && fault.match === undefined ? 'socket' : fault.on;
    const left = fault.times === 0 ? Infinity : (fault.times ?? 1);
    this.active.push({ id, place, fault, left });
    return id;
  }

  /** Answers whether there was something to end. */
  end(id: number): boolean {
    const delayed = [...this.delayed].filter(([, fault]) => fault === id);
    delayed.forEach(([release]) => release());
    return this.remove(id) || delayed.length > 0;
  }

  private remove(id: number): boolean {
    const before = this.active.length;
    this.active = this.active.filter((entry) => entry.id !== id);
    return this.active.length < before;
  }

  /** Over after the fault's delay, or as soon as the fault is ended. */
  async delay({ id, delayMs }: TakenFault): Promise<void> {
    if (!delayMs) return;
    await new Promise<void>((resolve) => {
      const release = () => {
        clearTimeout(timer);
        this.delayed.delete(release);
        resolve();
      };
      const timer = setTimeout(release, delayMs);
      this.delayed.set(release, id);
    });
  }

  clear() {
    this.active = [];
  }

  /** The oldest fault that fits, which counts as used. */
  take(place: StruckPlace, occasion: Occasion): TakenFault | null {
    const entry = this.active.find(
      (active) =>
        active.place === place &&
        active.fault.match !== 'weight' &&
        matches(active.fault.match, occasion),
    );
    if (!entry) return null;
    entry.left -= 1;
    if (entry.left <= 0) this.remove(entry.id);
    return { ...entry.fault, id: entry.id };
  }

  get isAny(): boolean {
    return this.active.length > 0;
  }

  /** Whether requests are counted against the venue's limit. */
  get limitsWeight(): boolean {
    return this.active.some(({ fault }) => fault.match === 'weight');
  }
}

function matches(match: Fault['match'], { names, record }: Occasion): boolean {
  if (match === undefined) return true;
  if (typeof match === 'string') {
    return names.some((name) => name !== undefined && samePath(match, name));
  }
  return includesFields(record, match);
}

/** `/v1/positions/{id}/close` stands for the path of every position. */
function samePath(template: string, path: string): boolean {
  const wanted = template.split('/');
  const given = path.split('/');
  return (
    wanted.length === given.length &&
    wanted.every((part, index) => part === given[index] || /^\{.+\}$/.test(part))
  );
}

function includesFields(record: unknown, wanted: unknown): boolean {
  if (typeof wanted !== 'object' || wanted === null) return record === wanted;
  if (typeof record !== 'object' || record === null) return false;
  return Object.entries(wanted).every(([key, value]) =>
    includesFields((record as Record<string, unknown>)[key], value),
  );
}
