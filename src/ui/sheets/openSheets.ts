import { create } from 'zustand';

/** How many sheets are on the screen. A page that opens meanwhile lies beneath them. */
export const useOpenSheets = create<{ count: number }>(() => ({ count: 0 }));

/** For a sheet's window alone. Answers what takes it off the count. */
export function noteOpenSheet(): () => void {
  const count = (by: number) => useOpenSheets.setState((open) => ({ count: open.count + by }));
  count(1);
  return () => count(-1);
}
