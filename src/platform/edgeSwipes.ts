import type { KeepsEdgeSwipes } from './edgeSwipes.types';

/** `native/preparePhone.kt` finds such views by this name, and leaves them their touches. */
export const keepsEdgeSwipes: KeepsEdgeSwipes = { nativeID: 'keeps-edge-swipes' };
