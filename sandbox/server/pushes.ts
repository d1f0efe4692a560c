import type { PushMessage } from '@contract/backend';

type Receive = (message: PushMessage) => void;

/** The push service: hands messages to the devices that listen. */
export class Pushes {
  private readonly listeners = new Map<string, Set<Receive>>();
  /** A push that was tapped has started the app, which then asks what it was. */
  private readonly tapped = new Map<string, PushMessage[]>();

  listen(token: string, receive: Receive): () => void {
    const others = this.listeners.get(token) ?? new Set<Receive>();
    this.listeners.set(token, others.add(receive));
    const waiting = this.tapped.get(token) ?? [];
    this.tapped.delete(token);
    waiting.forEach(receive);
    return () => {
      others.delete(receive);
      if (others.size === 0 && this.listeners.get(token) === others) this.listeners.delete(token);
    };
  }

  hasListener = (token: string): boolean => this.listeners.has(token);

  send(token: string, message: PushMessage) {
    const listeners = this.listeners.get(token);
    if (listeners) for (const receive of listeners) receive(message);
    else if (message.tapped) {
      this.tapped.set(token, [...(this.tapped.get(token) ?? []), message]);
    }
  }
}
