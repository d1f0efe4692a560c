import type { ComponentType } from 'react';

/** By which a page can be asked to break; null in all builds but those of the sandbox. */
export const CrashOnRequest: ComponentType | null = ofBuild();

function ofBuild(): ComponentType | null {
  // Only in this form is the sandbox's code left out of other builds: no import, no early return.
  if (process.env.EXPO_PUBLIC_SANDBOX === '1') {
    const crash = require('./CrashOnRequest') as typeof import('./CrashOnRequest');
    return crash.CrashOnRequest;
  }
  return null;
}
