import { loadWithBrowserHalves } from './app/loadWithBrowserHalves';
import type { Bench } from './bench';

const margin = () => loadWithBrowserHalves<typeof import('./app/margin')>('bench/app/margin.ts');

export default [
  {
    name: 'covered-margin',
    mark: 0.25,
    measure: async () => (await margin()).coveredLaneAgainstSignature(),
  },
] satisfies Bench[];
