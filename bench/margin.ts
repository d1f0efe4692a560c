/*
 * Sets a covered lane against a signature; the measured module is loaded only when `measure` runs.
 */
import { loadApp } from './app/loadApp';
import type { Bench } from './bench';

const margin = () => loadApp<typeof import('./app/margin')>('bench/app/margin.ts');

export default [
  {
    name: 'covered-margin',
    mark: 0.12,
    measure: async () => (await margin()).coveredLaneAgainstSignature(),
  },
] satisfies Bench[];
