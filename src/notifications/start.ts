import { registerSessionEndTask } from '@/auth/session/sessionEnd';
import { registerAuthBoundaryIdentityResetter } from '@/core/boundaryResetters';
import { forgetDeviceRegistration, removeDevice } from './pushes/deviceRegistration';

/** Boot step. */
export function startNotifications(): void {
  registerAuthBoundaryIdentityResetter(() => forgetDeviceRegistration());
  registerSessionEndTask((endingToken) => removeDevice(endingToken));
}
