import { loadWithBrowserHalves } from './app/loadWithBrowserHalves';
import type { Bench } from './bench';

const orders = () => loadWithBrowserHalves<typeof import('./app/orders')>('bench/app/orders.ts');

export default [
  {
    name: 'order-to-the-wire',
    mark: 1.5,
    measure: async () => (await orders()).orderAgainstSignature(),
  },
] satisfies Bench[];
