import { registerAuthBoundaryResetter } from '@/core/boundaryResetters';
import { forgetKeptOrders } from './orders/keptOrders';

/** Boot step. */
export function startHistory(): void {
  registerAuthBoundaryResetter(() => void forgetKeptOrders());
}
