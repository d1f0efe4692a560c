import type { FontSource } from 'expo-font';

/** Makes these fonts known under their names, and settles once texts can be drawn in them. */
export type LoadFonts = (files: Record<string, FontSource>) => Promise<void>;
