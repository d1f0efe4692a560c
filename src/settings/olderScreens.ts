/** The address of a sandbox build's page asks for what no address leads to otherwise. */
function asked(): string | null {
  // Only in this form is the module left out of other builds: no import, no early return.
  if (process.env.EXPO_PUBLIC_SANDBOX === '1') {
    const { sandboxOlder } = require('./sandboxOrigin') as typeof import('./sandboxOrigin');
    return sandboxOlder();
  }
  return null;
}

const older = asked();

/** The older screens and the pages for developers stand at their own addresses. */
export const SHOWS_OLDER: boolean = older === 'on' || older === 'preview';

/** The whole browser tab is a preview build. */
export const IS_OLDER_PREVIEW: boolean = older === 'preview';
