import type { KeepsEdgeSwipes } from './edgeSwipes.types';

/** A browser's page cannot refuse them. */
export const keepsEdgeSwipes: KeepsEdgeSwipes = {};
