/** Under "all" also stands a state that the app does not know. */
export const WITHDRAWAL_FILTERS = [
  { key: 'all', name: 'withdraw.filterAll', state: null },
  { key: 'processing', name: 'withdraw.statusProcessing', state: 'submitted' },
  { key: 'completed', name: 'withdraw.statusCompleted', state: 'arrived' },
  { key: 'stuck', name: 'withdraw.stateStuck', state: 'stuck' },
] as const;

export type WithdrawalFilter = (typeof WITHDRAWAL_FILTERS)[number]['key'];

/** What a state of the backend is called. */
export const withdrawalStatus = (state: string) =>
  WITHDRAWAL_FILTERS.find((filter) => filter.state === state)?.name ?? 'withdraw.statusProcessing';

export function filterWithdrawals<Row extends { state: string }>(
  rows: readonly Row[],
  chosen: WithdrawalFilter,
): readonly Row[] {
  const wanted = WITHDRAWAL_FILTERS.find(({ key }) => key === chosen)?.state;
  return wanted ? rows.filter(({ state }) => state === wanted) : rows;
}
