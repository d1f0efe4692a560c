import { act } from 'react';
import { afterAll, beforeAll, beforeEach, vi } from 'vitest';

type Frame = Record<string, unknown>;
type Answer = (request: Frame) => unknown;

/**
 * Stands in for the network under the app's own connection, in a test of components. Time passes
 * only when the test says so, and goes on from one test to the next: so does the connection.
 */
export function fakeBrowserVenue() {
  const sockets = new Set<FakeWebSocket>();
  const allSent: Frame[] = [];
  let sent: Frame[] = [];
  let asked: Frame[] = [];
  let answer: Answer;

  class FakeWebSocket {
    onopen?: () => void;
    onmessage?: (event: { data: string }) => void;
    constructor() {
      sockets.add(this);
      queueMicrotask(() => this.onopen?.());
    }
    send(text: string) {
      const frame = JSON.parse(text) as Frame;
      if (frame.method === 'ping') this.onmessage?.({ data: '{"channel":"pong"}' });
      else {
        sent.push(frame);
        allSent.push(frame);
      }
    }
    close() {
      sockets.delete(this);
    }
  }

  beforeAll(() => {
    vi.useFakeTimers();
    vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
    vi.stubGlobal('WebSocket', FakeWebSocket);
    vi.stubGlobal('fetch', async (_: string, init: RequestInit) => {
      const request = JSON.parse(String(init.body)) as Frame;
      asked.push(request);
      const answered = await answer(request);
      return answered instanceof Response ? answered : Response.json(answered);
    });
  });
  beforeEach(() => {
    sent = [];
    asked = [];
    answer = () => ({});
  });
  afterAll(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  return {
    answerWith(next: Answer) {
      answer = next;
    },
    reads: (type: string) => asked.filter((request) => request.type === type),
    readCount: () => asked.length,
    subscriptions: (type: string) =>
      sent.filter(
        ({ method, subscription }) =>
          method === 'subscribe' && (subscription as Frame).type === type,
      ),
    /** What the app is subscribed to now. */
    openSubscriptions() {
      const open = new Set<string>();
      for (const { method, subscription } of allSent) {
        const name = JSON.stringify(subscription);
        if (method === 'subscribe') open.add(name);
        else if (method === 'unsubscribe') open.delete(name);
      }
      return [...open].sort();
    },
    /** On every connection: each takes what it has asked for. */
    say(channel: string, data: unknown) {
      const text = JSON.stringify({ channel, data });
      sockets.forEach(({ onmessage }) => onmessage?.({ data: text }));
    },
    /** Lets time pass, and everything be drawn that changed in it. */
    async pass(ms: number) {
      vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true);
      await act(() => vi.advanceTimersByTimeAsync(ms));
    },
  };
}
