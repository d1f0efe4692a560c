import { create } from 'zustand';

type AskToClose = () => void;

/** What holds a sheet on the screen, each as the question to its owner whether it may close. */
export const useOpenSheets = create<{ asks: readonly AskToClose[] }>(() => ({ asks: [] }));

/** For a sheet's window, or its place above all pages. Answers what takes it off the list. */
export function noteOpenSheet(ask: AskToClose): () => void {
  useOpenSheets.setState(({ asks }) => ({ asks: [...asks, ask] }));
  return () => useOpenSheets.setState(({ asks }) => ({ asks: asks.filter((one) => one !== ask) }));
}

/** For a question that can wait until the user has closed what they read. */
export const noSheetOpen = (): Promise<void> =>
  new Promise((resolve) => {
    if (useOpenSheets.getState().asks.length === 0) return resolve();
    const end = useOpenSheets.subscribe(({ asks }) => {
      if (asks.length > 0) return;
      end();
      resolve();
    });
  });

/** Before a page opens: it would lie beneath them. */
export function leaveSheets(): void {
  for (const ask of useOpenSheets.getState().asks) ask();
}

let inFront = 0;

/** For a sheet while it is open: on its way out it covers nothing any more. Answers what ends it. */
export function noteSheetInFront(): () => void {
  inFront += 1;
  return () => {
    inFront -= 1;
  };
}

export const isSheetInFront = (): boolean => inFront > 0;
