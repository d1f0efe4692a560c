/*
 * Sets an order against a signature; its module is loaded only once `measure` is called.
 */
import { loadApp } from './app/loadApp';
import type { Bench } from './bench';

const orders = () => loadApp<typeof import('./app/orders')>('bench/app/orders.ts');

export default [
  {
    name: 'order-to-the-wire',
    mark: 1.5,
    measure: async () => (await orders()).orderAgainstSignature(),
  },
] satisfies Bench[];
