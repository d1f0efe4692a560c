import type { Lanes } from '../connection/lanes';

type Listener = (data: unknown) => void;

/** Streams of the user's TWAP orders. The listener gets the messages' data as sent. */
export interface TwapStreams {
  /** All that run on this dex, "" being the main one. */
  subscribeTwapStates(user: string, dex: string, listener: Listener): () => void;
  subscribeUserTwapHistory(user: string, listener: Listener): () => void;
  subscribeUserTwapSliceFills(user: string, listener: Listener): () => void;
}

export function createTwapStreams({ subscribe }: Pick<Lanes, 'subscribe'>): TwapStreams {
  const follow =
    (type: 'userTwapHistory' | 'userTwapSliceFills') => (user: string, listener: Listener) =>
      subscribe({ type, user: user.toLowerCase() }, listener);
  return {
    subscribeTwapStates: (user, dex, listener) =>
      subscribe({ type: 'twapStates', user: user.toLowerCase(), dex }, listener),
    subscribeUserTwapHistory: follow('userTwapHistory'),
    subscribeUserTwapSliceFills: follow('userTwapSliceFills'),
  };
}
