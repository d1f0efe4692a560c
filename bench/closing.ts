import { loadApp } from './app/loadApp';
import type { Bench } from './bench';

const exits = () => loadApp<typeof import('./app/exits')>('bench/app/exits.ts');

export default [
  {
    name: 'close-to-the-wire',
    mark: 1.5,
    measure: async () => (await exits()).closeAgainstSignature(),
  },
  { name: 'ten-lanes', mark: 2, measure: async () => (await exits()).tenLanesAgainstOne() },
] satisfies Bench[];
