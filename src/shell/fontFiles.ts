import type { FontSource } from 'expo-font';

/** None to load: they lie in the phone's package, where `app.config.ts` puts them. */
export const FONT_FILES: Record<string, FontSource> = {};
