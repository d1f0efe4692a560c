/*
 * Sets a tap against a signature; loading the measured module waits until `measure` is called.
 */
import { loadApp } from './app/loadApp';
import type { Bench } from './bench';

const tickets = () => loadApp<typeof import('./app/tickets')>('bench/app/tickets.ts');

export default [
  {
    name: 'tap-to-the-wire',
    mark: 2,
    measure: async () => (await tickets()).tapAgainstSignature(),
  },
] satisfies Bench[];
