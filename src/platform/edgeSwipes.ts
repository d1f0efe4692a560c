import type { KeepsEdgeSwipes } from './edgeSwipes.types';

/** The native project (`app.config.ts`) finds such views by this name, and leaves them their touches. */
export const keepsEdgeSwipes: KeepsEdgeSwipes = { nativeID: 'keeps-edge-swipes' };
