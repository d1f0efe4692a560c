import { registerSessionEndTask } from '@/auth/session/sessionEnd';
import { registerAuthBoundaryIdentityResetter } from '@/core/boundaryResetters';
import { forgetDeviceRegistration, removeDevice } from './pushes/deviceRegistration';
import { clearShownPushes } from './pushes/pushPermission';

/** Boot step. */
export function startNotifications(): void {
  registerAuthBoundaryIdentityResetter(() => forgetDeviceRegistration());
  registerAuthBoundaryIdentityResetter(() => void clearShownPushes());
  registerSessionEndTask((endingToken) => removeDevice(endingToken));
}
