import type { Ms } from '@contract/notation';

export interface Mail {
  message: string;
  tag: number;
  publishedAt: Ms;
  /** Who wrote it: the same client again after a reload. */
  from: string;
}

export interface Reader {
  id: string;
  receive: (topic: string, mail: Mail) => void;
}

/** Passes sealed messages on by topic, and keeps what nobody else was there to read. */
export class Relay {
  private readonly readers = new Map<string, Set<Reader>>();
  private readonly kept = new Map<string, Mail[]>();
  private readonly published = new Set<string>();

  /** A client whose receipt is late publishes the same once more: nobody may read it twice. */
  publish(topic: string, mail: Mail) {
    if (this.published.has(mail.message)) return;
    this.published.add(mail.message);
    this.pass(topic, mail);
  }

  subscribe(topic: string, reader: Reader) {
    const readers = this.readers.get(topic) ?? new Set<Reader>();
    this.readers.set(topic, readers.add(reader));
    const kept = this.kept.get(topic) ?? [];
    this.kept.delete(topic);
    for (const mail of kept) this.pass(topic, mail);
  }

  unsubscribe(topic: string, reader: Reader) {
    const readers = this.readers.get(topic);
    readers?.delete(reader);
    if (readers?.size === 0) this.readers.delete(topic);
  }

  pass(topic: string, mail: Mail) {
    const others = [...(this.readers.get(topic) ?? [])].filter(({ id }) => id !== mail.from);
    if (others.length === 0) this.kept.set(topic, [...(this.kept.get(topic) ?? []), mail]);
    for (const reader of others) reader.receive(topic, mail);
  }
}
