import type { KeepsEdgeSwipes } from './edgeSwipes.types';

/** `preparePhone.kt` in `modules/phone/` finds such views by this name, and leaves them their touches. */
export const keepsEdgeSwipes: KeepsEdgeSwipes = { nativeID: 'keeps-edge-swipes' };
