export type Loadable<Value> =
  { state: 'loading' } | { state: 'error' } | { state: 'stale' | 'ready'; value: Value };
