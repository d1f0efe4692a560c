import { registerAuthBoundaryIdentityResetter } from '@/core/boundaryResetters';
import { reportMissingBuilderPin } from '@/signing/actions/orderBuilder';
import { connection } from '@/venue/connection/connection';
import { setExecutionFeatures, type ExecutionFeatures } from './executionFeatures';
import { clearAllPendingIntents } from './intents/pendingIntents';
import { forgetAwaitedMargin } from './margin/returnPause';
import { clearAllPendingMarginAdjusts } from './marginAdjust/pendingMarginAdjusts';
import { forgetMasterReferral } from './permission/masterReferral';
import { ensureVenueClockLoaded, followVenueClock } from './posting/venueClock';

export function startExecution(features: Partial<ExecutionFeatures> = {}): void {
  setExecutionFeatures(features);
  reportMissingBuilderPin();
  registerAuthBoundaryIdentityResetter(() => clearAllPendingIntents());
  registerAuthBoundaryIdentityResetter(() => clearAllPendingMarginAdjusts());
  registerAuthBoundaryIdentityResetter(() => forgetAwaitedMargin());
  registerAuthBoundaryIdentityResetter(() => forgetMasterReferral());
  void ensureVenueClockLoaded();
  connection.onInfoAnswer(followVenueClock);
}
