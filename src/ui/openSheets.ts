import { create } from 'zustand';

type AskToClose = () => void;

interface OpenSheets {
  /** The windows on the screen, each as the question to its owner whether it may close. */
  asks: readonly AskToClose[];
  /** How many of them are not about to leave. */
  staying: number;
}

export const useOpenSheets = create<OpenSheets>(() => ({ asks: [], staying: 0 }));

/** For a sheet's window alone. Answers what takes it off the list. */
export function noteOpenSheet(ask: AskToClose): () => void {
  useOpenSheets.setState(({ asks }) => ({ asks: [...asks, ask] }));
  return () => useOpenSheets.setState(({ asks }) => ({ asks: asks.filter((one) => one !== ask) }));
}

/** For a sheet's window alone, until it begins to leave. */
export function noteStayingSheet(): () => void {
  const count = (by: number) =>
    useOpenSheets.setState(({ staying }) => ({ staying: staying + by }));
  count(1);
  return () => count(-1);
}

/** Before a page opens: it would lie beneath them. */
export function leaveSheets(): void {
  for (const ask of useOpenSheets.getState().asks) ask();
}
