/*
 * Imitates a read with a timer: start marks it as loading and gives the answer after the delay,
 * reset returns to the beginning, and both drop a pending timer first.
 */
import { useEffect, useRef, useState } from 'react';

const RETRY_MS = 800;
const ANSWER: readonly number[] = [0, 1, 2, 3];

interface FakeRead {
  data?: readonly number[];
  loading: boolean;
  error: Error | null;
  /** Grows with every reset. */
  run: number;
}

/** A read without a network, which answers when it is told to. One answer is pending at most. */
export function useFakeRead() {
  const [read, setRead] = useState<FakeRead>({ loading: false, error: null, run: 0 });
  const pending = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Keeps a late answer from arriving after unmount.
  useEffect(() => () => clearTimeout(pending.current), []);

  function start(ms: number, fails: boolean) {
    clearTimeout(pending.current);
    setRead((before) => ({ ...before, loading: true, error: null }));
    // A failure carries no data key, so data from an earlier success stays.
    const answer = fails
      ? { error: new Error('Network request failed') }
      : { error: null, data: ANSWER };
    pending.current = setTimeout(
      () => setRead((before) => ({ ...before, ...answer, loading: false })),
      ms,
    );
  }

  function reset() {
    clearTimeout(pending.current);
    // Here data is left out, so the old answer is gone.
    setRead(({ run }) => ({ loading: false, error: null, run: run + 1 }));
  }

  // A retry succeeds after 800 ms, even when the start before it failed.
  return { ...read, start, reset, retry: () => start(RETRY_MS, false) };
}
