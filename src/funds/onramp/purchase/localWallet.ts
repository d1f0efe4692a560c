type ReadWallet = () => string | null | undefined;

let read: ReadWallet | null = null;

/** The wallet of whoever is signed in. Answers what ends the binding. */
export function bindLocalWallet(next: ReadWallet): () => void {
  const previous = read;
  read = next;
  return () => {
    if (read === next) read = previous;
  };
}

export const peekLocalWallet = (): string | null | undefined => read?.();
